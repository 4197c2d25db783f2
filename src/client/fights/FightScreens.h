/*
 * Pairs each fight screen's number and each popup's name with the type of data it is opened with;
 * `Screen<>` takes none.
 */
#pragma once

#include "base/core/Trackable.h"
#include "client/screens/Screen.h"

#include <memory>

namespace tolvex {

/* Declarations are enough to name these types here, but code that passes one by value needs its
   full definition. */
class Fight;
class FighterInfo;
struct TrainerTips;

namespace Screens {
inline constexpr Screen<Ref<Fight>> Fight_Arena_Fight{31};
inline constexpr Screen<Ref<Fight>> Fight_Arena_Breakdown{32};
inline constexpr Screen<Ref<Fight>> Fight_Arena_Result{33};
inline constexpr Screen<Ref<Fight>> Fight_Arena_Versus{34};
inline constexpr Screen<Ref<Fight>> Teams_TeamChallenge_TeamChallengeResultScreen{138};
inline constexpr Screen<> TeamVsTeam_TVTVersusScreen{159};
inline constexpr Screen<Ref<Fight>> TeamVsTeam_TVTResultScreen{160};
}

namespace Popups {
inline constexpr Popup<std::shared_ptr<FighterInfo>> FightLossImprovmentPopup{"FightLossImprovmentPopup"};
inline constexpr Popup<TrainerTips> TrainerTipsPopup{"TrainerTipsPopup"};
}

}
