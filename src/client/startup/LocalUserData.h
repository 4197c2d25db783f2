#pragma once

#include "shared/enums/DevicePlatformType.h"

#include <string>

namespace tolvex {

// Who this device is to the server.
class LocalUserData {
public:
    static constexpr const char* AlternativeDeviceIDsString = "empty";

    // Made once for each device. Whoever knows it can play as its guest, so it is kept like a password.
    static std::string deviceID();
    // What guests of old versions are known by; that of the device when there is none.
    static std::string legacyGUIDToken();
    static DevicePlatformType CurrentPlatform();
};

}
