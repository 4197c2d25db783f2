/*
 * Names the recruiting screens and popups as constants whose template argument fixes the type of
 * the subject they are opened with.
 */
#pragma once

#include "base/core/Delegate.h"
#include "client/screens/Screen.h"

#include <memory>
#include <optional>
#include <vector>

namespace tolvex {

// Declarations are enough here, because the constants name these types only inside template
// arguments.
class FighterInfo;
class RecruitableFighter;

namespace Screens {
inline constexpr Screen<> Recruit_Recruit{45};
inline constexpr Screen<std::shared_ptr<RecruitableFighter>> Recruit_PointsDistribution{71};
inline constexpr Screen<std::shared_ptr<RecruitableFighter>> Recruit_ChooseFighterPathScreen{143};
}

namespace Popups {
// With a subject, they show a fighter whom the player has begun to create.
inline constexpr Popup<std::optional<std::shared_ptr<RecruitableFighter>>> BonusFighterPopup{"BonusFighterPopup"};
inline constexpr Popup<std::optional<std::shared_ptr<RecruitableFighter>>> CustomFighterPopup{"CustomFighterPopup"};
inline constexpr Popup<std::shared_ptr<FighterInfo>> RecruitSuccessPopup{"RecruitSuccessPopup"};
// The subject is a callback that takes a list of candidates; the Recruit screen passes its
// ShowCandidates.
inline constexpr Popup<Delegate<const std::vector<RecruitableFighter>&>> RefreshRecruitPopup{"RefreshRecruitPopup"};
}

}
