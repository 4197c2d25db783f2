/*
 * Declares the popup that presents a NewGym subject; apart from that subject it holds only
 * references to widgets, which Refresh fills.
 */
#pragma once

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/gym/NewGym.h"
#include "client/gym/views/GymItemUpgradeValueChange.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// Shown after moving to a bigger gym: its capacity and unlocked features.
class GymProgressInfo : public PopupOf<NewGym> {
public:
    void Refresh() override;

    DESCRIBED(GymProgressInfo)

private:
    // Writes or hides both video reward lines for the tier left and the tier entered.
    void ShowVideoRewards(int tierBefore, int tier);

    Ref<ui::Sprite> prerender;
    Ref<ui::Label> gymTypeLabel;
    Ref<ui::Label> tier;
    Ref<GymItemUpgradeValueChange> floorSpace;
    Ref<GymItemUpgradeValueChange> rosterSize;
    Ref<GymItemUpgradeValueChange> cashStash;
    Ref<GymItemUpgradeValueChange> income;
    Ref<GymItemUpgradeValueChange> cashReward;
    Ref<GymItemUpgradeValueChange> creditReward;
    Ref<ui::Label> equipmentLabel;
    Ref<ui::Label> trainersLabel;
    Ref<SceneObject> resourcesUnlocked;
    // Matched by index with the items that the new tier unlocks.
    std::vector<Ref<ui::Sprite>> resourcesUnlockedSprites;
};

}
