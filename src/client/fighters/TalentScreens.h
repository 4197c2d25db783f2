/*
 * Declares the talent screen and popups with their subjects. TalentsUnlockedPopup takes a list, so
 * it can present several talents at once.
 */
#pragma once

#include "client/screens/Screen.h"

#include <memory>
#include <vector>

namespace tolvex {

class FighterInfo;
struct TalentData;
struct TalentsVisit;

namespace Screens {
inline constexpr Screen<TalentsVisit> Talents_TalentsCategoryScreen{39};
}

namespace Popups {
inline constexpr Popup<std::shared_ptr<FighterInfo>> FighterTalentsDetails{"FighterTalentsDetails"};
inline constexpr Popup<std::vector<TalentData>> TalentsUnlockedPopup{"TalentsUnlockedPopup"};
}

}
