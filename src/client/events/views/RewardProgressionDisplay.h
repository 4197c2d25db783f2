#pragma once

#include "base/ui/ListRow.h"
#include "client/events/DualRewardProgressionData.h"

namespace tolvex {

class PackageContentListItem;
class RewardProgressionDisplay;
namespace ui {
class Label;
class ListView;
class ProgressBar;
class Tween;
class Widget;
}

// One step of a reward track.
struct RewardStep {
    std::int32_t requirement = 0;
    std::int32_t before = 0; // requirement of the previous step
    DualRewardProgressionData::Milestone rewards;
    Ref<RewardProgressionDisplay> track;
};

// One reward of a step, updated with its data. A press claims it.
class RewardProgressionNodeSlot : public Component {
public:
    using NodePointer = std::shared_ptr<RewardProgressionNodeData>;

    void Init(const NodePointer& data, RewardProgressionDisplay& track);
    const NodePointer& RewardData() const { return node; }
    void SetClaimInProgress(bool inProgress);
    bool ShowsRedDot() const; // false while it is out of view

    void OnTap();
    void OnPreview(); // for clothes

    DESCRIBED(RewardProgressionNodeSlot)

private:
    void Follow(const NodePointer& data);
    void OnDataUpdated(const RewardProgressionNodeData& data);
    void RefreshStatusVisuals();

    NodePointer node;
    Ref<RewardProgressionDisplay> owner;
    RewardProgressionNodeStatus currentStatusShown{};

    Ref<PackageContentListItem> item;
    Ref<SceneObject> lockedIndicator;
    Ref<SceneObject> claimableIndicator;
    Ref<ui::Widget> redDot;
    Ref<SceneObject> claimedIndicator;
    Ref<SceneObject> previewButton;
    Ref<SceneObject> loadingWheel;
    Ref<ui::Tween> claimFX;
};

// A step: the free reward above the bar, the reward of the pass below it, and the bar's part up to this step.
class RewardProgressionDualElement : public ui::RowOf<RewardStep> {
public:
    void UpdateProgress(float userProgress);

    DESCRIBED(RewardProgressionDualElement)

protected:
    void Fill(const RewardStep& step) override;
    std::int64_t IdOf(const RewardStep& step) const override { return step.requirement; }

private:
    RewardStep shown;
    Ref<ui::Label> requirementLabel;
    Ref<SceneObject> reached;
    Ref<ui::Widget> lit;
    Ref<ui::ProgressBar> way;
    Ref<RewardProgressionNodeSlot> freeSlot;
    Ref<RewardProgressionNodeSlot> premiumSlot;
};

// A horizontal reward track. The bar moves to the player's score; only one reward can be claimed at a time.
class RewardProgressionDisplay : public Component {
public:
    // `onClaim` receives the milestone and whether the premium reward is claimed. Call CompleteClaim when the claim has
    // ended.
    void Init(const Delegate<std::int32_t, bool>& onClaim, const Delegate<std::int32_t>& onPreviewAsset);
    void RefreshProgression(const DualRewardProgressionData& data, bool startOver);
    void CompleteClaim();
    // Scrolls to the next reward that can be claimed, once none is in view: otherwise the player's next press would hit
    // another one.
    void GoOn();

    void AttemptToClaim(const RewardProgressionNodeSlot::NodePointer& reward);
    bool IsClaiming(const RewardProgressionNodeSlot::NodePointer& reward) const { return claimed == reward; }
    void PreviewAsset(std::int32_t asset) const { onPreviewAsset(asset); }
    float ShownProgress() const { return shownProgress; }
    bool IsElite() const { return isElite; }

    void Frame() override;

    DESCRIBED(RewardProgressionDisplay)

private:
    // Scrolls to a reward that can be claimed, or else to the player's last position.
    void StartCenteringOnMilestone();
    void Claim();
    void ShowClaiming();
    void ShowProgress(float progress);

    Ref<ui::ListView> steps;
    Ref<ui::Label> progressLabel;
    float fillUpBarAnimationDuration = 2;

    Delegate<std::int32_t, bool> onClaim;
    Delegate<std::int32_t> onPreviewAsset;
    std::optional<std::int32_t> place;              // id of the milestone to scroll to
    RewardProgressionNodeSlot::NodePointer claimed; // set during the request

    bool isElite = false; // the player has the pass
    float shownProgress = 0;
    float from = 0;
    float to = 0;
    float passed = 0; // seconds since the bar started to move
};

}
