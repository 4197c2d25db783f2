#pragma once

#include "base/core/Describe.h"

#include <string>

namespace tolvex {

// Under which ids the partner who pays for advertisements knows the places where this game shows them: the resource
// "AdUnits".
struct AdUnitSettings {
    std::string highBidRewarded;
    std::string defaultRewarded;
    std::string interstitial;

    static AdUnitSettings Load();

    DESCRIBED(AdUnitSettings)
};

}
