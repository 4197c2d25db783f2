#pragma once

#include "client/screens/Screen.h"

#include <cstdint>
#include <memory>
#include <variant>
#include <vector>

namespace tolvex {

struct Checkout;
class FighterInfo;
class RecruitableFighter;

namespace Screens {
// For a fighter in the gym, or one whom the player is recruiting.
inline constexpr Screen<std::variant<std::shared_ptr<FighterInfo>, std::shared_ptr<RecruitableFighter>>>
    Recruit_CustomizationScreen{49};
}

namespace Popups {
inline constexpr Popup<std::vector<std::int32_t>> AssetPreviewPopup{"AssetPreviewPopup"};
inline constexpr Popup<Checkout> CheckoutPanel{"CheckoutPanel"};
}

}
