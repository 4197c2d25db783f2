/*
 * Defines the constants for the chat screen and the direct messaging popup, whose parameter is a
 * 64-bit integer.
 */
#pragma once

#include "client/screens/Screen.h"

#include <cstdint>

namespace tolvex {

namespace Screens {
inline constexpr Screen<> Social_Chat{8};
}

namespace Popups {
inline constexpr Popup<std::int64_t> DirectMessagingPopup{"DirectMessagingPopup"};
}

}
