#pragma once

#include "base/core/Describe.h"

#include <cstdint>
#include <optional>
#include <string>

namespace tolvex::server {

class Database;
class Table;

struct Team {
    std::int64_t Id = 0;
    std::string Name;
    std::string Tag;
    std::int32_t Flag = 0; // a nationality
    std::int32_t BadgeIcon = 0;
    std::int32_t BadgeColor = 0; // 0xAARRGGBB
    std::int32_t BadgeBackground = 0;
    std::string About;
    bool IsPrivate = false; // new members need permission
    std::int32_t MinimumGymTier = 0;
    std::int32_t MinManagerPoints = 0;
    std::optional<std::int32_t> MayCallAgain; // the next time at which the team may advertise for members

    DESCRIBED(Team)
    static const Table& Rows();
    // Updates the team's place by the trophies of all members, which must be written before.
    static void Rank(Database& database, std::int64_t team);
};

}
