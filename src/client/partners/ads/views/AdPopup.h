#pragma once

#include "client/partners/ads/AdPopupSetting.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class BundleContentDisplay;
namespace ui {
class Label;
}

// Shows the reward for watching, with a button to watch; shown again when the player has earned it.
class AdPopup : public PopupOf<AdPopupSetting> {
public:
    void Refresh() override;
    void OnWatch();

    DESCRIBED(AdPopup)

private:
    Ref<BundleContentDisplay> currencyDisplay;
    Ref<SceneObject> glow;
    Ref<ui::Label> mainTextLabel;
    Ref<ui::Label> subTextLabel;
    Ref<SceneObject> watchButtons;
    Ref<SceneObject> okButton;
};

// Shows what a partner paid the player for an action there.
class OfferwallRewardPopup : public PopupOf<ItemIdCounts> {
public:
    void Refresh() override;

    DESCRIBED(OfferwallRewardPopup)

private:
    Ref<BundleContentDisplay> currencyDisplay;
};

}
