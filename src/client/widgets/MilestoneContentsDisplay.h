#pragma once

#include "client/screens/views/PopupPanel.h"
#include "client/widgets/MilestoneChest.h"

namespace tolvex {

class BundleContentDisplay;

struct MilestoneContents {
    Ref<MilestoneChest> chest;
    Delegate<> claim;
    bool hasBonusChance = false;
    std::string pointsSprite; // what opens the chest, if it has a picture
};

// Shows a chest's content and how to open it.
class MilestoneContentsDisplay : public PopupOf<MilestoneContents> {
public:
    void Refresh() override;
    void OnClaim();
    // Shows that the player receives the content, then closes.
    void HandOut(const ItemIdCounts& bonuses);

    DESCRIBED(MilestoneContentsDisplay)

private:
    bool wasReady = false; // when the popup opened. Midnight, or the end of an event, closes the chest again
    Ref<ui::Sprite> chestIcon, sign, points;
    Ref<ui::Label> requiredLabel;
    Ref<SceneObject> button;
    Ref<BundleContentDisplay> contents;
    Ref<ui::Label> bonusChances;
};

}
