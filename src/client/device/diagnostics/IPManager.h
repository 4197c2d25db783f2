#pragma once

#include "base/core/Enumeration.h"

#include <optional>
#include <string>

namespace tolvex {

ENUMERATION(ADDRESSFAM, std::int32_t, IPv4 = 0, IPv6 = 1);

class IPManager {
public:
    // The last address of this family that the system lists for the device; empty if there is none. Nothing when the
    // system doesn't support IPv6.
    static std::optional<std::string> GetIP(ADDRESSFAM family);
};

}
