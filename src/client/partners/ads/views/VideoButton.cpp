#include "client/partners/ads/views/VideoButton.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/shop/IAPController.h"
#include "texts/Common.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(VideoButton, Component) {}

void VideoButton::Refresh() {
    if (!IAPController::IsRemovedAdsPackageUnlocked()) return;
    for (const ui::Sprite* sprite : Object().GetComponentsInChildren<ui::Sprite>(Inactive::Include))
        if (sprite->GetSpriteName() == "Play" || sprite->GetSpriteName() == "Video") sprite->Object().SetActive(false);
    for (ui::Label* label : Object().GetComponentsInChildren<ui::Label>(Inactive::Include))
        if (label->Text() == std::string(Screens_Popup_VaultRaidPopup::WatchAd)) label->SetText(Game_Common::Free);
}

}
