/*
 * The states that bear on a fighter's switch of weight class. FighterCanSwitchWeightClass is 5, so
 * a non-zero value alone doesn't mean permission.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(FighterSwitchWeightClassStatus, std::int32_t, FighterInGCAndGCIsOngoing = 0,
            FighterRegisteredInTVTButNotRegistrationPhase = 1, FighterRegisteredInTVTAndInRegistrationPhase = 2,
            FighterWeightClassNotMostPopulated = 3, FighterSwitchWeightClassOnce = 4, FighterCanSwitchWeightClass = 5);

}
