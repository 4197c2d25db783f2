#pragma once

#include "client/screens/views/VekScreen.h"
#include "client/vip/VIPController.h"

namespace tolvex {

class BundleContentDisplay;
class ItemPicture;
class VIPLevelBadge;
namespace ui {
class Label;
class ListView;
class ProgressBar;
class Sprite;
}

// The VIP levels, one at a time: the chest and the bonuses, with the progress to the player's next level. Without a
// subject it shows the player's current level.
class VIPScreen : public ScreenOf<std::optional<std::int32_t>> {
public:
    void RefreshScreen() override;
    void NextVipLevelPressed() { View(currentlyViewedVIPLevel + 1); }
    void PreviousVipLevelPressed() { View(currentlyViewedVIPLevel - 1); }
    void OnViewCurrent() { View(VIPController::GetUserVIPLevel()); }
    void OnViewTarget() { View(VIPController::GetUserVIPLevel() + 1); }
    void OnClaim();
    void OnGoToStore();

    void Shown() override;
    void Hidden() override;

    DESCRIBED(VIPScreen)

private:
    void View(std::int32_t level);
    void RefreshVipBar();
    void HandlePoints(std::int64_t) { OnViewCurrent(); }
    void ShowRewards();

    std::int32_t currentlyViewedVIPLevel = 0;

    Ref<ui::Sprite> chest;
    Ref<VIPLevelBadge> currentlyViewedLevelBadge;
    Ref<SceneObject> currentLevelMarker; // marks the player's current level
    Ref<SceneObject> currentLevelLock;
    Ref<ui::Label> levelName;
    Ref<SceneObject> previous;
    Ref<VIPLevelBadge> previousVIPLevelBadge;
    Ref<SceneObject> previousLevelLock;
    Ref<SceneObject> previousLevelRedDot;
    Ref<SceneObject> following;
    Ref<VIPLevelBadge> nextVIPLevelBadge;
    Ref<SceneObject> nextLevelLock;
    Ref<SceneObject> nextLevelRedDot;
    Ref<VIPLevelBadge> barStartBadge; // the player's current level
    Ref<ui::ProgressBar> vipBar;
    Ref<ui::Label> vipBarLabel;
    Ref<VIPLevelBadge> barTargetBadge; // the next level
    Ref<ui::Label> needToUnlockLabel;  // in place of the bar
    Ref<ui::Label> perksHeader;
    Ref<ui::ListView> perks;
    Ref<ui::Label> rewardsHeader;
    Ref<ui::Label> rewardNames; // one in each line
    Ref<ItemPicture> gymItem;
    Ref<BundleContentDisplay> rewards;
    Ref<SceneObject> claimButton;
    Ref<ui::Label> claimState;
};

}
