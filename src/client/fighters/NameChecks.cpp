/*
 * Judges names that players type and picks the colour for a user's authorization level. Check does
 * the tests that fighter and team names share, and its callers supply the minimum length: a
 * constant for fighters, a configured value for teams.
 */
#include "client/fighters/NameChecks.h"

#include "base/core/Numbers.h"
#include "base/core/Text.h"
#include "client/foundation/ProfanityFilter.h"
#include "shared/rules/ConfigHelper.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr std::size_t shortestFighterNameLimit = 2;

NameStatus Check(std::string_view name, std::size_t shortest) {
    if (Text::IsBlank(name)) return NameStatus::Empty;
    if (ProfanityFilter::ContainsBadWords(Text::ToLower(name))) return NameStatus::Cursewords;
    return Text::Length(name) < shortest ? NameStatus::TooShort : NameStatus::Valid;
}

std::size_t Shortest(ConfigTypes limit) {
    // A negative setting becomes 0. Cast directly, it would turn into a huge length that no name
    // reaches.
    return static_cast<std::size_t>(std::max(Numbers::ToInt32(ConfigHelper::Get(limit)), 0));
}

}

NameStatus NameChecks::ValidFighterNameCheck(const std::string& first, const std::string& last,
                                             std::span<const std::string> taken) {
    // Compares whole names exactly, including case, before looking at the parts.
    if (std::ranges::find(taken, first + " " + last) != taken.end()) return NameStatus::Duplicate;
    const NameStatus parts[] = {Check(first, shortestFighterNameLimit), Check(last, shortestFighterNameLimit)};
    // The two parts can fail differently, and the first status in this list wins: an empty first
    // name with a one-letter last name gives Empty, not TooShort.
    for (const NameStatus worst : {NameStatus::Empty, NameStatus::Cursewords, NameStatus::TooShort})
        if (std::ranges::find(parts, worst) != std::end(parts)) return worst;
    return NameStatus::Valid;
}

NameStatus NameChecks::TeamNameValidCheck(std::string_view name) {
    return Check(name, Shortest(ConfigTypes::minTeamName));
}

NameStatus NameChecks::TeamTagValidCheck(std::string_view tag) {
    return Check(tag, Shortest(ConfigTypes::minTagName));
}

NameStatus NameChecks::TeamDescriptionCheck(std::string_view description) {
    return Check(description, Shortest(ConfigTypes::minTeamName));
}

Color DefaultNameColors::GetAuthorizationLevelColor(UserAuthorizationLevel level) {
    switch (level) {
    case UserAuthorizationLevel::Moderator:
        return Color::FromBytes(129, 201, 255);
    case UserAuthorizationLevel::Admin:
        return Color::FromBytes(181, 57, 230);
    case UserAuthorizationLevel::Developer:
        return Color::FromBytes(244, 181, 91);
    // Levels without a case share this colour.
    default:
        return Color::FromBytes(170, 228, 79);
    }
}

}
