#pragma once

#include "base/core/Delegate.h"
#include "client/screens/Screen.h"

#include <memory>
#include <vector>

namespace tolvex {

class FighterInfo;
class RecruitableFighter;

namespace Screens {
inline constexpr Screen<> Recruit_Recruit{45};
inline constexpr Screen<> Recruit_PointsDistribution{71};
inline constexpr Screen<> Recruit_ChooseFighterPathScreen{143};
}

namespace Popups {
inline constexpr Popup<> BonusFighterPopup{"BonusFighterPopup"};
inline constexpr Popup<> CustomFighterPopup{"CustomFighterPopup"};
inline constexpr Popup<std::shared_ptr<FighterInfo>> RecruitSuccessPopup{"RecruitSuccessPopup"};
inline constexpr Popup<Delegate<const std::vector<RecruitableFighter>&>> RefreshRecruitPopup{"RefreshRecruitPopup"};
}

}
