/*
 * Turns the argument text of a recruitment message into typed fields and these into a sentence.
 * Parse takes the first two fields as text and needs a complete number in each of the other seven;
 * one bad field discards the whole result.
 */
#include "client/social/chat/MessageArgumentsData.h"

#include "base/core/Text.h"
#include "base/ui/Markup.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Social.h"

#include <charconv>

namespace tolvex {

namespace {

template<class Number>
bool Read(std::string_view text, Number& number) {
    // Parsing stops at the first unsuitable character, so without the comparison with the end
    // "12a" would pass as 12. Empty text and numbers out of range give an error.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

}

std::optional<MessageArgumentsData> MessageArgumentsData::Parse(const std::string& argument) {
    constexpr std::size_t count = 9;
    const auto fields = Text::Split(argument, '|');
    // More than nine fields pass here, and those after the ninth are ignored.
    if (fields.size() < count) return std::nullopt;
    const auto field = [&](std::size_t i) { return std::string(fields[i]); };
    MessageArgumentsData data{.TeamName = field(0), .TeamTag = field(1)};
    // A vertical bar in the team's name shifts all later fields, so that text appears where a number should be.
    const bool isWhole = Read(fields[2], data.TeamMembersCount) && Read(fields[3], data.MinimumManagerScore) &&
                         Read(fields[4], data.MinimumGymTier) && Read(fields[5], data.FrameID) &&
                         Read(fields[6], data.ColorCode) && Read(fields[7], data.IconID) &&
                         Read(fields[8], data.TeamID);
    return isWhole ? std::optional(data) : std::nullopt;
}

std::string MessageArgumentsData::Words() const {
    // The name is escaped here because RecruitmentChatItem puts the result into its label
    // unchanged.
    return ScriptLocalization::Screens_ChatScreen_RecruitmentElement::Message(
        ui::Markup::Escape(TeamName), GlobalizationServiceFormatter::NumberToString(MinimumManagerScore),
        MinimumGymTier);
}

}
