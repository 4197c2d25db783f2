/*
 * Declares typed keys for the gym's item screens and popups, so that the template argument of each
 * key names the data it is opened with.
 */
#pragma once

#include "client/screens/Screen.h"

#include <cstdint>
#include <memory>
#include <optional>

namespace tolvex {

/* Declarations are enough here, as the keys only name these types. The enum needs its fixed
   underlying type to be declared without its values. */
class GymBoughtItem;
struct ShownItem;
enum class ItemCategory : std::int32_t;

namespace Screens {
inline constexpr Screen<ShownItem> Shop_Item_GymItemInfo{57};
inline constexpr Screen<> Shop_EquipmentCategories{60};
inline constexpr Screen<ItemCategory> Shop_Equipments{61};
inline constexpr Screen<std::optional<std::int16_t>> Design_Inventory{67};
inline constexpr Screen<ItemCategory> Shop_Decorations{142};
}

namespace Popups {
inline constexpr Popup<std::shared_ptr<GymBoughtItem>> GymItemUpgradePopup{"GymItemUpgradePopup"};
inline constexpr Popup<std::int16_t> SuccessPopupWithRenderTexture{"SuccessPopupWithRenderTexture"};
}

}
