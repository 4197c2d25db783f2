#include "client/partners/SDKSettings.h"

#include "base/core/Json.h"
#include "base/core/Process.h"
#include "base/engine/Resources.h"

namespace tolvex {

DESCRIBE(SDKSettings) {
    d.Field("partnersURL", &SDKSettings::partnersURL)
        .Field("ironSourceAndroidID", &SDKSettings::ironSourceAndroidID)
        .Field("ironSourceIOSID", &SDKSettings::ironSourceIOSID)
        .Field("adMobAndroidID", &SDKSettings::adMobAndroidID)
        .Field("adMobIOSID", &SDKSettings::adMobIOSID)
        .Field("appsFlyerDevKey", &SDKSettings::appsFlyerDevKey)
        .Field("smartlookApiKey", &SDKSettings::smartlookApiKey);
}

const SDKSettings& SDKSettings::CurrentSettings() {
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
