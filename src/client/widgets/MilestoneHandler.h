#pragma once

#include "base/engine/Template.h"
#include "client/widgets/MilestoneChest.h"

namespace tolvex {

class ProgressBarTweener;

// A progress bar with a chest at each milestone. The owner sends the claim to the server and reports the result.
class MilestoneHandler : public Component {
public:
    struct Milestones {
        std::vector<MilestoneData> marks;
        std::int32_t maxProgress = 0; // value at the end of the bar
        bool endsInGold = true;       // the last chest is golden
        bool isEven = false;          // milestones have equal distances, whatever their points are
        bool hasBonusChance = false;  // the manager's perks may add a bonus
        MilestoneChest::StatusOf statusOf;
        Delegate<std::int32_t> claim; // receives the milestone's ID
    };
    // The progress on an even bar for this number of points.
    static float ProgressBetween(const std::vector<MilestoneData>& marks, std::int32_t points);

    // `progress` is the filled part of the bar, from 0 to 1.
    void Init(const Milestones& milestones, float progress);
    void RefreshBar(float progress);
    // Runs when the player has taken a chest's content.
    void AssignAfterClaimAction(const Delegate<>& action) { afterClaimAction = action; }
    void ProceedWithMilestoneClaimResult(bool success) { ProceedWithBonusRewards(success, {}); }
    // The same, with bonus rewards.
    void ProceedWithBonusRewards(bool success, const ItemIdCounts& additionalBonusRewards);

    bool IsClickingChestLocked = false;

    DESCRIBED(MilestoneHandler)

private:
    void MilestoneClicked(MilestoneChest& chest);
    void OnTryToClaimMilestone();
    void Claim();
    void HandleContentsClosed();

    Ref<ProgressBarTweener> milestoneBarTweener;
    Ref<SceneObject> milestoneParent;
    TemplateOf<MilestoneChest> milestoneChestTemplate;
    std::string pointsSprite; // what opens the chests, if it has a picture
    std::vector<Ref<MilestoneChest>> chests;
    Ref<MilestoneChest> currentMilestoneChest;
    Delegate<std::int32_t> claimAction;
    Delegate<> afterClaimAction;
    bool hasClaimed = false; // and still sees the content
    bool hasBonusChance = false;
};

}
