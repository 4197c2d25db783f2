/*
 * Fills the settings from a JSON resource while the process-wide instance is being constructed.
 * Without that resource, the fields keep their empty defaults.
 */
#include "client/partners/SDKSettings.h"

#include "base/core/Json.h"
#include "base/core/Process.h"
#include "base/engine/Resources.h"

namespace tolvex {

DESCRIBE(SDKSettings) {
    FIELDS(partnersURL, ironSourceAndroidID, ironSourceIOSID, adMobAndroidID, adMobIOSID, appsFlyerDevKey,
           smartlookApiKey);
}

const SDKSettings& SDKSettings::CurrentSettings() {
    // Loading sits in a local derived type, so constructing a plain SDKSettings reads nothing.
    struct Loaded : SDKSettings {
        Loaded() {
            if (const auto text = Resources::Get().ReadText("GameSettings/CorvaleSDKSettings"))
                FromJson(Json::Parse(*text), static_cast<SDKSettings&>(*this));
        }
    };
    return Process::Get<Loaded>();
}

std::string SDKSettings::AppsFlyerAppID() {
    return "com.tolvex.hollowgrip";
}

}
