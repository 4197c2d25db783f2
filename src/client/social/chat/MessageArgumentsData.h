#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace tolvex {

// What the message of a team that looks for members carries, as nine fields between bars.
struct MessageArgumentsData {
    std::string TeamName;
    std::string TeamTag;
    std::string TeamMembersCount;
    std::string MinimumManagerScore;
    std::string MinimumGymTier;
    std::int32_t FrameID = 0;
    std::int32_t ColorCode = 0;
    std::int32_t IconID = 0;
    std::int64_t TeamID = 0;

    // None when a field is missing, or a number is none.
    static std::optional<MessageArgumentsData> Parse(const std::string& argument);
};

}
