/*
 * Names the popup that the bug report code asks PopupSystem for.
 */
#pragma once

#include "client/screens/Screen.h"

namespace tolvex {

namespace Popups {
inline constexpr Popup<> FavroBugReportPanel{"FavroBugReportPanel"};
}

}
