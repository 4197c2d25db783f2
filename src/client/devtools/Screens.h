/*
 * Compile-time handles for the popups of two developer panels.
 */
#pragma once

#include "client/screens/Screen.h"

namespace tolvex {

namespace Popups {
inline constexpr Popup<> AdsTesterPanel{"AdsTesterPanel"};
inline constexpr Popup<> SettingsAdminPanel{"SettingsAdminPanel"};
}

}
