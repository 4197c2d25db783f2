#pragma once

#include "base/core/Enumeration.h"

#include <optional>
#include <string>

namespace tolvex {

ENUMERATION(ADDRESSFAM, std::int32_t, IPv4 = 0, IPv6 = 1);

class IPManager {
public:
    // The last address of that kind that the system lists for this device; empty without one. Nothing when the system
    // speaks no IPv6.
    static std::optional<std::string> GetIP(ADDRESSFAM family);
};

}
