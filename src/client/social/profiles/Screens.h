/*
 * Names the profile popups and fixes the type of argument with which two of them are opened.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "client/screens/Screen.h"

#include <cstdint>

namespace tolvex {

namespace Popups {
inline constexpr Popup<> AvatarSelection{"AvatarSelection"};
inline constexpr Popup<std::int64_t> ManagerProfile{"ManagerProfile"};
inline constexpr Popup<OrderedMap<std::uint8_t, std::int32_t>> ManagerScoreSummaryPopup{"ManagerScoreSummaryPopup"};
}

}
