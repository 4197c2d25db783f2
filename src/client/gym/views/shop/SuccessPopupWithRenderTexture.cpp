#include "client/gym/views/shop/SuccessPopupWithRenderTexture.h"

#include "client/foundation/FirstSteps.h"
#include "client/gym/EquipmentScreens.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/Storage.h"
#include "shared/tables/ItemGSI.h"
#include "texts/Startup.h"

namespace tolvex {

DESCRIBE(SuccessPopupWithRenderTexture) {
    d.Base<PopupPanel>()
        .Field("itemTexture", &SuccessPopupWithRenderTexture::itemTexture)
        .Field("description", &SuccessPopupWithRenderTexture::description)
        .Field("putUp", &SuccessPopupWithRenderTexture::putUp)
        .Handler("PutUp", &SuccessPopupWithRenderTexture::PutUp);
}

void SuccessPopupWithRenderTexture::Refresh() {
    itemTexture->ShowItem(Subject());
    const auto item = Storage::GetGrid<ItemGSI>()->Get(Subject());
    putUp->SetActive(!IsOnboardingRunning()); // the guide already leads there
    description->SetText(ScriptLocalization::Game_Popup::youBought(item ? item->DisplayName() : ""));
}

void SuccessPopupWithRenderTexture::PutUp() {
    Hide();
    ScreensManager::Instance().Open(Screens::Design_Inventory, std::optional(Subject()));
}

}
