#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace tolvex {

// The arguments of a team's recruitment message: nine fields, separated by vertical bars.
struct MessageArgumentsData {
    std::string TeamName;
    std::string TeamTag;
    std::int32_t TeamMembersCount = 0;
    std::int64_t MinimumManagerScore = 0;
    std::int32_t MinimumGymTier = 0;
    std::int32_t FrameID = 0;
    std::int32_t ColorCode = 0;
    std::int32_t IconID = 0;
    std::int64_t TeamID = 0;

    // nullopt when a field is missing or a number is invalid.
    static std::optional<MessageArgumentsData> Parse(const std::string& argument);
    // The message in the player's language.
    std::string Words() const;
};

}
