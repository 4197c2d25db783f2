#pragma once

#include "base/engine/Template.h"
#include "client/widgets/MilestoneChest.h"

namespace tolvex {

class ProgressBarTweener;

// A bar of progress with a chest at each mark. Whoever has it asks the server for a chest, and tells what came of that.
class MilestoneHandler : public Component {
public:
    struct Milestones {
        std::vector<MilestoneData> marks;
        std::int32_t maxProgress = 0; // at the end of the bar
        bool endsInGold = true;       // the last one is the greatest of all
        bool isEven = false;          // the marks stand at equal distances, however many points lie between them
        bool hasBonusChance = false;  // the manager's perks may add something
        MilestoneChest::StatusOf statusOf;
        Delegate<std::int32_t> claim; // with the mark's id
    };
    // How far somebody with so many points is on an even bar.
    static float ProgressBetween(const std::vector<MilestoneData>& marks, std::int32_t points);

    // `progress` is how much of the bar is full, from 0 to 1.
    void Init(const Milestones& milestones, float progress);
    void RefreshBar(float progress);
    // Runs when the player has taken what was in a chest.
    void AssignAfterClaimAction(const Delegate<>& action) { afterClaimAction = action; }
    void ProceedWithMilestoneClaimResult(bool success) { ProceedWithBonusRewards(success, {}); }
    // The same with what came on top of it.
    void ProceedWithBonusRewards(bool success, const ItemIdCounts& additionalBonusRewards);

    bool IsClickingChestLocked = false;

    DESCRIBED(MilestoneHandler)

private:
    void MilestoneClicked(MilestoneChest& chest);
    void OnTryToClaimMilestone();
    void Claim();

    Ref<ProgressBarTweener> milestoneBarTweener;
    Ref<SceneObject> milestoneParent;
    TemplateOf<MilestoneChest> milestoneChestTemplate;
    std::vector<Ref<MilestoneChest>> chests;
    Ref<MilestoneChest> currentMilestoneChest;
    Delegate<std::int32_t> claimAction;
    Delegate<> afterClaimAction;
    bool milestoneClaimSpamlock = false;
    bool hasBonusChance = false;
};

}
