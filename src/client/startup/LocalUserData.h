#pragma once

#include "shared/enums/DevicePlatformType.h"

#include <string>

namespace tolvex {

// This device's identity for the server.
class LocalUserData {
public:
    static constexpr const char* AlternativeDeviceIDsString = "empty";

    // Created once per device. Anyone who knows it can play as this device's guest, so it is stored like a password.
    static std::string deviceID();
    // This device has played before, but its identity can't be read. It has a new one, which isn't saved yet.
    static bool IsForgotten();
    // False when saving fails: the guest's account is then lost when the program ends.
    static bool KeepIdentity();
    // From now on, the server takes this device for a new one.
    static void ForgetIdentity();
    // The ID of guests from old versions; the device's ID if there is none.
    static std::string legacyGUIDToken();
    static DevicePlatformType CurrentPlatform();
};

}
