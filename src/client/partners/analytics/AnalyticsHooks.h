#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"
#include "base/core/Json.h"

#include <string>
#include <vector>

namespace tolvex {

// The analytics call these functions of later features.

struct DeviceSound {
    bool isMuted = false;
    float music = 0; // from 0 to 1
    float effects = 0;
};
HOOK(GetDeviceSound, device, DeviceSound());
// Opens the place that was promised by the advertisement that brought the player.
HOOK(FollowAdvertisement, startup, void(const Json& parameters));
HOOK(SetCrashMetadata, device, void(const std::string& key, const std::string& value));
// The names of the worlds in which the player has a gym; null when they couldn't be loaded.
HOOK(AskPlayedWorlds, player, void(const Delegate<const std::vector<std::string>*>&));

}
