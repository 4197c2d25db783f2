#pragma once

#include "client/screens/Screen.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

namespace tolvex {

class GymBoughtItem;
struct GymProgress;
struct NewGym;
struct ShownItem;
struct StashCurrency;
class Trainer;
enum class ItemCategory : std::int32_t;
enum class TrainerType : std::int32_t;

namespace Screens {
inline constexpr Screen<> Shop_IndexFirst{51};
inline constexpr Screen<std::uint8_t> Shop_Item_FacilityInfo{55};
inline constexpr Screen<std::shared_ptr<Trainer>> Shop_Item_StaffInfo{56};
inline constexpr Screen<ShownItem> Shop_Item_GymItemInfo{57};
inline constexpr Screen<std::optional<TrainerType>> Shop_Trainers{58};
inline constexpr Screen<> Shop_EquipmentCategories{60};
inline constexpr Screen<ItemCategory> Shop_Equipments{61};
inline constexpr Screen<> Shop_Gyms{62};
inline constexpr Screen<std::optional<std::int16_t>> Design_Inventory{67};
inline constexpr Screen<ItemCategory> Shop_Decorations{142};
}

namespace Popups {
inline constexpr Popup<std::shared_ptr<GymBoughtItem>> GymItemUpgradePopup{"GymItemUpgradePopup"};
inline constexpr Popup<NewGym> GymProgressInfo{"GymProgressInfo"};
inline constexpr Popup<bool> GymStashPopup{"GymStashPopup"};
inline constexpr Popup<> GymStashSettingsPopup{"GymStashSettingsPopup"};
inline constexpr Popup<StashCurrency> GymStashYieldInfo{"GymStashYieldInfo"};
inline constexpr Popup<GymProgress> GymUnlockProgressPopup{"GymUnlockProgressPopup"};
inline constexpr Popup<std::vector<std::uint8_t>> GymsUnlockedPopup{"GymsUnlockedPopup"};
inline constexpr Popup<std::int16_t> SuccessPopupWithRenderTexture{"SuccessPopupWithRenderTexture"};
}

}
