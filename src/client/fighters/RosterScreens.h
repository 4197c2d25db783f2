/*
 * Declares the roster and weight class screens with the subject each one takes. The roster's own
 * two accept an empty optional, so they can open without a FighterChoice.
 */
#pragma once

#include "client/screens/Screen.h"

#include <memory>
#include <optional>

namespace tolvex {

struct FighterChoice;
class FighterInfo;

namespace Screens {
inline constexpr Screen<std::optional<FighterChoice>> Roster_Index{42};
inline constexpr Screen<std::optional<FighterChoice>> Roster_FighterSelect{43};
inline constexpr Screen<> SwitchFighterWeightClass_ViewFightersInWeightClassScreen{167};
inline constexpr Screen<std::shared_ptr<FighterInfo>> SwitchFighterWeightClass_WeightClassToSwitchToScreen{168};
}

}
