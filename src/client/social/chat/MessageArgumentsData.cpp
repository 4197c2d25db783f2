#include "client/social/chat/MessageArgumentsData.h"

#include "base/core/Text.h"

#include <charconv>

namespace tolvex {

namespace {

template<class Number>
bool Read(std::string_view text, Number& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

}

std::optional<MessageArgumentsData> MessageArgumentsData::Parse(const std::string& argument) {
    constexpr std::size_t count = 9;
    const auto fields = Text::Split(argument, '|');
    if (fields.size() < count) return std::nullopt;
    const auto field = [&](std::size_t i) { return std::string(fields[i]); };
    MessageArgumentsData data{.TeamName = field(0),
                              .TeamTag = field(1),
                              .TeamMembersCount = field(2),
                              .MinimumManagerScore = field(3),
                              .MinimumGymTier = field(4)};
    // A vertical bar in the team's name shifts all later fields, so that text appears where a number should be.
    std::int64_t number = 0;
    const bool isWhole = Read(fields[2], number) && Read(fields[3], number) && Read(fields[4], number) &&
                         Read(fields[5], data.FrameID) && Read(fields[6], data.ColorCode) &&
                         Read(fields[7], data.IconID) && Read(fields[8], data.TeamID);
    return isWhole ? std::optional(data) : std::nullopt;
}

}
