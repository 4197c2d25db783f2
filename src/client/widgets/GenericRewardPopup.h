#pragma once

#include "client/screens/views/PopupPanel.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

class BundleContentDisplay;
namespace ui {
class Label;
}

// What the player has just received, one thing after another, in the light of the rarest of them.
struct ReceivedReward {
    ItemIdCounts items;
    std::string message{}; // blank: the usual one
    // Without a button; the things fade one by one, and then it is gone.
    bool closesByItself = false;
    std::vector<std::int32_t> assets{}; // to wear
};
class GenericRewardPopup : public PopupOf<ReceivedReward> {
public:
    using PopupPanel::Show;
    void Show() override;
    void Refresh() override;
    void OnOkayClicked() { Hide(); }

    DESCRIBED(GenericRewardPopup)

private:
    void HandlePopped();

    Ref<ui::Label> textLabel;
    Ref<SceneObject> okayButton;
    Ref<BundleContentDisplay> contentDisplay;
    Ref<SceneObject> bonusFX; // when there is more than was promised
    Ref<SceneObject> rareFX;
    Ref<SceneObject> epicFX;
    Ref<SceneObject> legendaryFX;
    float timeToRead = 1.5F;
};

}
