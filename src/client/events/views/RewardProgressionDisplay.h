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
}

// One step of a reward track.
struct RewardStep {
    std::int32_t requirement = 0;
    std::int32_t before = 0; // that of the step before it
    DualRewardProgressionData::Milestone rewards;
    Ref<RewardProgressionDisplay> track;
};

// One reward of a step, which follows its data. It is pressed to be taken.
class RewardProgressionNodeSlot : public Component {
public:
    using NodePointer = std::shared_ptr<RewardProgressionNodeData>;

    void Init(const NodePointer& data, RewardProgressionDisplay& track);
    const NodePointer& RewardData() const { return node; }
    void SetClaimInProgress(bool inProgress);

    void OnTap();
    void OnPreview(); // of something to wear

    void Destroyed() override;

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
    Ref<SceneObject> claimedIndicator;
    Ref<SceneObject> previewButton;
    Ref<SceneObject> loadingWheel;
    Ref<ui::Tween> claimFX;
};

// A step: what everybody gets above the bar, what the pass adds below it, and the bar's way to here.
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
    Ref<ui::ProgressBar> way;
    Ref<RewardProgressionNodeSlot> freeSlot;
    Ref<RewardProgressionNodeSlot> premiumSlot;
};

// A track of rewards that runs sideways. Its bar runs to where the player is, and one reward is taken after the other.
class RewardProgressionDisplay : public Component {
public:
    // `onClaim` takes a milestone and whether its premium reward is meant; CompleteClaim ends what it began.
    void Init(const Delegate<std::int32_t, bool>& onClaim, const Delegate<std::int32_t>& onPreviewAsset);
    void RefreshProgression(const DualRewardProgressionData& data, bool startOver);
    void CompleteClaim();
    // To what can be taken, or else to where he was last.
    void StartCenteringOnMilestone();

    void AttemptToClaim(const RewardProgressionNodeSlot::NodePointer& reward);
    bool IsClaiming(const RewardProgressionNodeSlot::NodePointer& reward) const { return claimed == reward; }
    void PreviewAsset(std::int32_t asset) const { onPreviewAsset(asset); }
    float ShownProgress() const { return shownProgress; }

    void Frame() override;

    DESCRIBED(RewardProgressionDisplay)

private:
    void Claim();
    void ShowClaiming();
    void ShowProgress(float progress);

    Ref<ui::ListView> steps;
    Ref<ui::Label> progressLabel;
    float fillUpBarAnimationDuration = 2;

    Delegate<std::int32_t, bool> onClaim;
    Delegate<std::int32_t> onPreviewAsset;
    std::optional<std::int32_t> place;              // of the milestone that matters most
    RewardProgressionNodeSlot::NodePointer claimed; // while the server is asked

    float shownProgress = 0;
    float from = 0;
    float to = 0;
    float passed = 0; // seconds of the way between them
};

}
