#pragma once

#include "base/core/Describe.h"

#include <string>

namespace tolvex {

// The ids and keys by which partners know this game, from the resource "GameSettings/CorvaleSDKSettings". They belong
// to the publisher, and are empty where the local server plays the partners.
struct SDKSettings {
    std::string partnersURL; // server of the partners that don't need the player's login; empty: the game's own server
    std::string ironSourceAndroidID;
    std::string ironSourceIOSID;
    std::string adMobAndroidID;
    std::string adMobIOSID;
    std::string appsFlyerDevKey;
    std::string smartlookApiKey;

    static const SDKSettings& CurrentSettings();
    static std::string AppsFlyerAppID();

    DESCRIBED(SDKSettings)
};

}
