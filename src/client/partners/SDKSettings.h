#pragma once

#include "base/core/Describe.h"

#include <string>

namespace tolvex {

// By which ids and keys partners know this game: the resource "GameSettings/CorvaleSDKSettings". They belong to whoever
// releases it, and are empty where the local server plays the partners.
struct SDKSettings {
    std::string partnersURL; // where those who know no player can be found; empty: at the game's own server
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
