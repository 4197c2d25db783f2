#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"
#include "base/core/Json.h"

#include <string>
#include <vector>

namespace tolvex {

// What the analytics ask of features above them.

struct DeviceSound {
    bool isMuted = false;
    float music = 0; // from 0 to 1
    float effects = 0;
};
HOOK(GetDeviceSound, device, DeviceSound());
// Goes where the advertisement that brought the player has promised to lead him.
HOOK(FollowAdvertisement, startup, void(const Json& parameters));
HOOK(SetCrashMetadata, device, void(const std::string& key, const std::string& value));
// The names of the worlds in which he has a gym; null when they could not be had.
HOOK(AskPlayedWorlds, player, void(const Delegate<const std::vector<std::string>*>&));

}
