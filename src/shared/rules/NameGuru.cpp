/*
 * Decides whether names of managers, gyms, fighters and teams are acceptable, and suggests names
 * for new ones. Each check returns the first problem that it finds, so the order of the tests
 * determines which message a player gets. Names of managers, gyms and fighters are compared as a
 * whole with the list of bad words, while texts of teams are also searched for such words.
 * Cursewords is also the answer for names that NameCharacters rejects.
 */
#include "shared/rules/NameGuru.h"

#include "base/core/NameCharacters.h"
#include "base/core/RandomGenerator.h"
#include "base/core/Text.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/WordFilter.h"
#include "shared/tables/AvatarsGSI.h"
#include "shared/tables/CurseWordGSI.h"
#include "shared/tables/GymNameGeneratorGSI.h"
#include "shared/tables/NameGeneratorGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

// Checks only the whole name, because many good names contain a bad word.
bool IsBadWord(std::string_view name) {
    return Storage::GetGrid<CurseWordGSI>()->First(
               [&](const CurseWordGRSI& row) { return Text::EqualsIgnoringCase(row.Word, name); }) != nullptr;
}

// The search filter for team texts, built from the table of bad words and obtained through the
// storage's Derived. Rows without a word are left out.
struct BadWords {
    WordFilter filter;

    BadWords() {
        for (const auto& [key, row] : Storage::GetGrid<CurseWordGSI>()->Values())
            if (!row->Word.empty()) filter.Add(row->Word);
    }
};

constexpr std::size_t shortestFighterName = 2;

// Bad words are tested before the length, so a short bad word gives Cursewords and not TooShort.
NameStatus Check(std::string_view name, std::size_t shortest) {
    if (Text::IsBlank(name)) return NameStatus::Empty;
    if (IsBadWord(name)) return NameStatus::Cursewords;
    return Text::Length(name) < shortest ? NameStatus::TooShort : NameStatus::Valid;
}

NameStatus CheckFighter(std::string_view name) {
    const NameStatus status = Check(name, shortestFighterName);
    return status == NameStatus::Valid && !NameCharacters::IsName(name, NameGuru::longestFighterName)
               ? NameStatus::Cursewords
               : status;
}

// Team names can have several words, and each is checked.
NameStatus CheckTeam(std::string_view text, ConfigTypes shortest) {
    // A negative setting would turn into a huge unsigned number and make every text too short, so
    // it counts as 0.
    const auto limit = static_cast<std::size_t>(std::max(ConfigHelper::GetInt(shortest), 0));
    const NameStatus status = Check(text, limit);
    return status == NameStatus::Valid && Storage::Implementation()->Derived<BadWords>().filter.Finds(text)
               ? NameStatus::Cursewords
               : status;
}

}

NameStatus NameGuru::QuickValidCheck(std::string_view name, std::string_view prohibitedString) {
    if (name.empty()) return NameStatus::Empty;
    if (Text::Length(name) < static_cast<std::size_t>(shortestNameLimit)) return NameStatus::TooShort;
    // A blank name reaches this line only if it is long enough: three spaces give Duplicate, two
    // give TooShort, and no characters at all give Empty.
    if (Text::IsBlank(name) || Text::EqualsIgnoringCase(name, prohibitedString)) return NameStatus::Duplicate;
    return IsBadWord(name) ? NameStatus::Cursewords : NameStatus::Valid;
}

NameStatus NameGuru::FullValidCheck(std::string_view name, std::string_view prohibitedString) {
    const NameStatus quick = QuickValidCheck(name, prohibitedString);
    if (quick != NameStatus::Valid) return quick;
    // The kind of name isn't known here, so the larger of both limits, 25, applies to managers and
    // gyms alike.
    return NameCharacters::IsName(name, std::max(longestManagerName, longestGymName)) ? NameStatus::Valid
                                                                                      : NameStatus::Cursewords;
}

NameStatus NameGuru::ValidFighterNameCheck(const std::string& first, const std::string& last,
                                           std::span<const std::string> taken) {
    // This comparison is exact, including upper and lower case, and expects the taken names to
    // have one space between first and last name.
    if (std::ranges::find(taken, first + " " + last) != taken.end()) return NameStatus::Duplicate;
    const NameStatus parts[] = {CheckFighter(first), CheckFighter(last)};
    // Reports the worst problem of both parts, whichever part has it: a first name that is too
    // short and a blank last name give Empty. A new status that CheckFighter can return must be
    // added to this list, or else it would pass as Valid.
    for (const NameStatus worst : {NameStatus::Empty, NameStatus::Cursewords, NameStatus::TooShort})
        if (std::ranges::find(parts, worst) != std::end(parts)) return worst;
    return NameStatus::Valid;
}

NameStatus NameGuru::TeamNameValidCheck(std::string_view name) {
    return CheckTeam(name, ConfigTypes::minTeamName);
}

NameStatus NameGuru::TeamTagValidCheck(std::string_view tag) {
    return CheckTeam(tag, ConfigTypes::minTagName);
}

NameStatus NameGuru::TeamDescriptionCheck(std::string_view description) {
    return CheckTeam(description, ConfigTypes::minTeamName);
}

NameGuru::NamePair NameGuru::SuggestNames(std::int32_t avatar) {
    const auto& names = *Storage::GetGrid<NameGeneratorGSI>();
    const auto& words = *Storage::GetGrid<GymNameGeneratorGSI>();
    const auto gender = static_cast<std::uint8_t>(AvatarsGSI::GenderOf(avatar));
    const std::string manager = names.GeneratePartialName(1, gender, 1) + " " + names.GeneratePartialName(1, gender, 3);
    // The row is used without a null check, so the ids in this table must run from 1 without gaps.
    const std::string gym = words.Get(CustomRandom::Random().Between(1, words.Count() + 1))->Name + " Gym";
    // The cut applies to the joined text, so a word of more than 21 characters would lose part of
    // its " Gym" ending.
    return {std::string(Text::Beginning(manager, longestManagerName)),
            std::string(Text::Beginning(gym, longestGymName))};
}

ItemIdCount NameGuru::NameChangeCost() {
    return {static_cast<std::int16_t>(ConfigHelper::Get(ConfigTypes::name_change_currency)),
            ConfigHelper::GetInt(ConfigTypes::name_change_price)};
}

}
