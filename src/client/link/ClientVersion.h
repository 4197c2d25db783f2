#pragma once

#include "shared/enums/DevicePlatformType.h"

#include <cstdint>
#include <string_view>

namespace tolvex {

// "1.2.3.Android_7": a version with the platform it was built for.
struct ClientVersion {
    std::uint8_t MajorVersion = 0;
    std::uint8_t MinorVersion = 0;
    std::uint8_t PatchVersion = 0;
    DevicePlatformType DevicePlatform = DevicePlatformType::None;

    // The first part that is no small number, and all after it, read as 0. No text is the oldest version there is.
    static ClientVersion Parse(std::string_view appVersion);

    friend bool operator==(const ClientVersion&, const ClientVersion&) = default;
};

}
