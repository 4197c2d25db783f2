#pragma once

#include "base/core/Describe.h"

#include <cstdint>
#include <optional>
#include <string>

namespace tolvex::server {

class Table;

// What others may know of a manager, whether somebody plays him or the server made him up; those have no login.
struct Manager {
    std::int64_t Id = 0;
    std::int32_t Created = 0;
    std::string ManagerName;
    std::string GymName;
    std::uint8_t NationalityId = 1;
    std::optional<std::int32_t> AvatarId;
    std::uint8_t Gym = 0;    // the gym that he uses
    std::int32_t Points = 0; // the popularity of his gym
    std::int32_t Trophies = 0;
    std::int64_t TeamId = 0; // 0 without one
    std::int32_t LastSeen = 0;
    bool ShowVipStatus = false;
    bool FightersArePrivate = false;
    // Of those whom the server made up; the ways and the growth of each follow from his seed.
    bool IsMadeUp = false;
    std::int64_t Seed = 0;
    std::int32_t GrownUntil = 0;

    DESCRIBED(Manager)
    static const Table& Rows();
};

}
