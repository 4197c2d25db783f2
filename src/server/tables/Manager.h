#pragma once

#include "base/core/Describe.h"

#include <cstdint>
#include <optional>
#include <string>

namespace tolvex::server {

class Table;

// The public data of a manager, who is a player or server-made. Server-made managers have no login.
struct Manager {
    std::int64_t Id = 0;
    std::int32_t Created = 0;
    std::string ManagerName;
    std::string GymName;
    std::uint8_t NationalityId = 1;
    std::optional<std::int32_t> AvatarId;
    std::uint8_t Gym = 0;    // the current gym
    std::int32_t Points = 0; // the gym's prestige
    std::int32_t Trophies = 0;
    std::int64_t TeamId = 0; // 0 without one
    std::int32_t LastSeen = 0;
    bool ShowVipStatus = false;
    bool FightersArePrivate = false;
    // For server-made managers: the seed determines their behaviour and progress.
    bool IsMadeUp = false;
    std::int64_t Seed = 0;
    std::int32_t GrownUntil = 0;

    DESCRIBED(Manager)
    static const Table& Rows();
};

}
