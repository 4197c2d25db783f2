/*
 * Ties screen numbers and popup names to the type of their subject, so that Open and Show can
 * check the argument when compiling.
 */
#pragma once

#include "client/screens/Screen.h"

namespace tolvex {

/* A forward declaration is enough, since the type only serves as a template argument here. */
struct SecureQuestion;

namespace Screens {
inline constexpr Screen<> LoadingScene{2};
inline constexpr Screen<> Help_HelpScreen{5};
inline constexpr Screen<> Fight_Gym_Fight{27};
inline constexpr Screen<> Shop_IndexSecond{52};
inline constexpr Screen<> Fight_Gym_Result{75};
}

namespace Popups {
inline constexpr Popup<> LoadingPopup{"LoadingPopup"};
inline constexpr Popup<> MessagePopup{"MessagePopup"};
inline constexpr Popup<SecureQuestion> SecureDeletePopup{"SecureDeletePopup"};
}

}
