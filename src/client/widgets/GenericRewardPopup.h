#pragma once

#include "client/screens/views/PopupPanel.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

class MultiCurrencyDisplay;
namespace ui {
class Label;
}

// What the player has just received, one thing after another, in the light of the rarest of them.
struct ReceivedReward {
    ItemIdCounts items;
    std::string message{}; // blank: the usual one
};
class GenericRewardPopup : public PopupOf<ReceivedReward> {
public:
    void Refresh() override;
    void OnOkayClicked() { Hide(); }

    DESCRIBED(GenericRewardPopup)

private:
    Ref<ui::Label> textLabel;
    Ref<MultiCurrencyDisplay> currencyDisplay;
    Ref<SceneObject> rareFX;
    Ref<SceneObject> epicFX;
    Ref<SceneObject> legendaryFX;
    float delayBeforeCurrencies = 0.3F;
    float delayBetweenCurrencies = 0.15F;
};

}
