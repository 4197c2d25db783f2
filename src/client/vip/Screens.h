/*
 * Ties the VIP screen and its two popups to the subject type that each of them takes.
 */
#pragma once

#include "client/screens/Screen.h"

#include <cstdint>
#include <optional>

namespace tolvex {

struct VipProgress;

namespace Screens {
inline constexpr Screen<std::optional<std::int32_t>> VIP_VIP{118};
}

namespace Popups {
inline constexpr Popup<VipProgress> VipUnlockProgressPopup{"VipUnlockProgressPopup"};
inline constexpr Popup<std::int32_t> VipUnlockedPopup{"VipUnlockedPopup"};
}

}
