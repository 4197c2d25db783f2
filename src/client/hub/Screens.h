/*
 * Typed constants for opening hub screens and popups through ScreensManager and PopupSystem;
 * GoPopup is the one that takes data, a WayToPlace.
 */
#pragma once

#include "client/screens/Screen.h"

namespace tolvex {

struct WayToPlace;

namespace Screens {
inline constexpr Screen<> Tutorial_TutorialCinematic{147};
inline constexpr Screen<> WebDailyRewardsScreen{172};
}

namespace Popups {
inline constexpr Popup<WayToPlace> GoPopup{"GoPopup"};
inline constexpr Popup<> MemberInfo{"MemberInfo"};
inline constexpr Popup<> PrestigeInfoPopup{"PrestigeInfoPopup"};
inline constexpr Popup<> SocialMediaSignPopup{"SocialMediaSignPopup"};
}

}
