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
    // This device has played before, and cannot read who it was. Its identity is a new one, which nobody has kept yet.
    static bool IsForgotten();
    // False when the disk refuses: the guest's account is then lost with the end of the program.
    static bool KeepIdentity();
    // What guests of old versions are known by; that of the device when there is none.
    static std::string legacyGUIDToken();
    static DevicePlatformType CurrentPlatform();
};

}
