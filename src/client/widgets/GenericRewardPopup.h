#pragma once

#include "client/screens/Screen.h"
#include "client/screens/views/PopupPanel.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

class BundleContentDisplay;
namespace ui {
class Label;
}

// Shows received rewards one after another, in the colour of the rarest one.
struct ReceivedReward {
    ItemIdCounts items;
    std::string message{}; // blank: default text
    std::string note{};    // below the items
    // Shows no button; the items fade out one by one, then the popup closes.
    bool closesByItself = false;
    double secondsToRead = 1.5;         // before that
    std::vector<std::int32_t> assets{}; // clothes
};

namespace Popups {
inline constexpr Popup<ReceivedReward> GenericRewardPopup{"GenericRewardPopup"};
}

class GenericRewardPopup : public PopupOf<ReceivedReward> {
public:
    using PopupPanel::Show;
    void Show() override;
    void Refresh() override;
    void OnOkayClicked() { Hide(); }

    DESCRIBED(GenericRewardPopup)

private:
    void HandlePopped();

    Ref<ui::Label> textLabel, note;
    Ref<SceneObject> okayButton;
    Ref<SceneObject> anywhere; // closes the popup early, but only after all items have appeared
    Ref<BundleContentDisplay> contentDisplay;
    Ref<SceneObject> bonusFX; // shown when the player gets more than promised
    Ref<SceneObject> rareFX;
    Ref<SceneObject> epicFX;
    Ref<SceneObject> legendaryFX;
};

}
