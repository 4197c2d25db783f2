/*
 * Reads the ad unit ids from a JSON resource and leaves them empty if the resource doesn't exist.
 */
#include "client/partners/ads/AdUnitSettings.h"

#include "base/core/Json.h"
#include "base/engine/Resources.h"

namespace tolvex {

DESCRIBE(AdUnitSettings) {
    FIELDS(highBidRewarded, defaultRewarded, interstitial);
}

AdUnitSettings AdUnitSettings::Load() {
    const auto text = Resources::Get().ReadText("AdUnits");
    return text ? FromJson<AdUnitSettings>(Json::Parse(*text)) : AdUnitSettings();
}

}
