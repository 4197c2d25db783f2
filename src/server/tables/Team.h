#pragma once

#include "base/core/Describe.h"

#include <cstdint>
#include <string>

namespace tolvex::server {

class Table;

struct Team {
    std::int64_t Id = 0;
    std::string Name;
    std::string Tag;
    std::int32_t Flag = 0; // a nationality
    std::int32_t BadgeIcon = 0;
    std::int32_t BadgeColor = 0; // 0xAARRGGBB
    std::int32_t BadgeBackground = 0;

    DESCRIBED(Team)
    static const Table& Rows();
};

}
