#pragma once

#include "client/screens/Screen.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

namespace tolvex {

struct Checkout;
class FighterInfo;

namespace Screens {
inline constexpr Screen<std::optional<std::shared_ptr<FighterInfo>>> Recruit_CustomizationScreen{49};
}

namespace Popups {
inline constexpr Popup<std::vector<std::int32_t>> AssetPreviewPopup{"AssetPreviewPopup"};
inline constexpr Popup<Checkout> CheckoutPanel{"CheckoutPanel"};
}

}
