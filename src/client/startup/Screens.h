/*
 * Constants that identify the maintenance screen by number and the startup popups by name, without
 * creating any of them.
 */
#pragma once

#include "client/screens/Screen.h"

namespace tolvex {

namespace Screens {
inline constexpr Screen<> Social_Maintenance{85};
}

namespace Popups {
inline constexpr Popup<> EmailVerificationPopup{"EmailVerificationPopup"};
inline constexpr Popup<> SelectLoginTypePopup{"SelectLoginTypePopup"};
inline constexpr Popup<> UserAgreementPopup{"UserAgreementPopup"};
}

}
