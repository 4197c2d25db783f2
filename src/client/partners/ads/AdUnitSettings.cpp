#include "client/partners/ads/AdUnitSettings.h"

#include "base/core/Json.h"
#include "base/engine/Resources.h"

namespace tolvex {

DESCRIBE(AdUnitSettings) {
    d.Field("highBidRewarded", &AdUnitSettings::highBidRewarded)
        .Field("defaultRewarded", &AdUnitSettings::defaultRewarded)
        .Field("interstitial", &AdUnitSettings::interstitial);
}

AdUnitSettings AdUnitSettings::Load() {
    const auto text = Resources::Get().ReadText("AdUnits");
    return text ? FromJson<AdUnitSettings>(Json::Parse(*text)) : AdUnitSettings();
}

}
