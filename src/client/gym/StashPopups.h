/*
 * Typed handles for the gym stash popups; a declaration is enough for the yield popup's argument.
 */
#pragma once

#include "client/screens/Screen.h"

namespace tolvex {

struct StashCurrency;

namespace Popups {
inline constexpr Popup<bool> GymStashPopup{"GymStashPopup"};
inline constexpr Popup<> GymStashSettingsPopup{"GymStashSettingsPopup"};
inline constexpr Popup<StashCurrency> GymStashYieldInfo{"GymStashYieldInfo"};
}

}
