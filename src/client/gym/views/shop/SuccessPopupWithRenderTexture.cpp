#include "client/gym/views/shop/SuccessPopupWithRenderTexture.h"

#include "client/foundation/FirstSteps.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/ButtonText.h"
#include "shared/data/Storage.h"
#include "shared/tables/ItemGSI.h"
#include "texts/Startup.h"

#include <array>

namespace tolvex {

DESCRIBE(SuccessPopupWithRenderTexture, PopupPanel) {
    FIELDS(itemTexture, description, okay, putUp);
    HANDLERS(PutUp);
}

void SuccessPopupWithRenderTexture::Refresh() {
    itemTexture->ShowItem(Subject());
    const auto item = Storage::GetGrid<ItemGSI>()->Get(Subject());
    const bool isLed = IsOnboardingRunning(); // the guide leads there after this popup
    putUp->SetActive(!isLed);
    SetButtonIsMain(*okay, isLed);
    description->SetText(ScriptLocalization::Game_Popup::youBought(item ? item->DisplayName() : ""));
}

// Leaves the shop, so that the player sees the item in the gym afterwards, and not the page where they bought it.
void SuccessPopupWithRenderTexture::PutUp() {
    using namespace Screens;
    constexpr std::array<VekScreen_Type, 5> shop{Shop_IndexFirst, Shop_EquipmentCategories, Shop_Equipments,
                                                 Shop_Decorations, Shop_Item_GymItemInfo};
    Hide();
    ScreensManager& screens = ScreensManager::Instance();
    const std::optional<std::int16_t> item = Subject();
    if (!screens.ContainsScreenType(Design_Inventory)) {
        while (screens.CurrentScreenTypeIsOneOf(shop))
            screens.CloseCurrentBundleScreens();
        screens.Open(Design_Inventory, item);
        return;
    }
    // The player came from there, and their layout may still be unsaved.
    const auto goBack = [&screens, item] {
        while (!screens.CurrentScreenTypeIs(Design_Inventory))
            screens.CloseCurrentBundleScreens();
        screens.CurrentScreen()->SetSubject(item);
        screens.ReturnToBundle(*screens.CurrentBundle());
    };
    screens.AskBeforeLeaving(true, {&screens, goBack}, Design_Inventory);
}

}
