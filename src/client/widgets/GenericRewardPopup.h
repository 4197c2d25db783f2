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
    // Without a button; the amounts fade one by one, and then it is gone.
    bool closesByItself = false;
};
class GenericRewardPopup : public PopupOf<ReceivedReward> {
public:
    using PopupPanel::Show;
    void Show() override;
    void Refresh() override;
    void OnOkayClicked() { Hide(); }

    DESCRIBED(GenericRewardPopup)

private:
    Routine CloseAfterTime();

    Ref<ui::Label> textLabel;
    Ref<SceneObject> okayButton;
    Ref<MultiCurrencyDisplay> currencyDisplay;
    Ref<SceneObject> bonusFX; // when there is more than was promised
    Ref<SceneObject> rareFX;
    Ref<SceneObject> epicFX;
    Ref<SceneObject> legendaryFX;
    float delayBeforeCurrencies = 0.3F;
    float delayBetweenCurrencies = 0.15F;
    float timeToRead = 2;
};

}
