#pragma once

#include "base/core/Describe.h"

#include <string>

namespace tolvex {

// The partner's ids for the places where this game shows advertisements, from the resource "AdUnits".
struct AdUnitSettings {
    std::string highBidRewarded;
    std::string defaultRewarded;
    std::string interstitial;

    static AdUnitSettings Load();

    DESCRIBED(AdUnitSettings)
};

}
