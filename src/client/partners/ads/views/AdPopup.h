#pragma once

#include "client/partners/ads/AdPopupSetting.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class BundleContentDisplay;
namespace ui {
class Label;
}

// What the player gets for watching, with a way to watch; and once more when it is his.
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

// A partner has paid him for something that he did there.
class OfferwallRewardPopup : public PopupOf<ItemIdCounts> {
public:
    void Refresh() override;

    DESCRIBED(OfferwallRewardPopup)

private:
    Ref<BundleContentDisplay> currencyDisplay;
};

}
