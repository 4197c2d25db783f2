/*
 * Shows one chest whose status comes from a question that the owner supplies. Setup stores the
 * data and callbacks, then RefreshStatus asks for the status and updates the icon, flag and
 * movement. The chest does not notice progress by itself: the owner has to call RefreshStatus
 * after a change.
 */
#include "client/widgets/MilestoneChest.h"

#include "base/ui/Label.h"
#include "base/ui/Pulse.h"
#include "base/ui/Sprite.h"
#include "base/ui/Tween.h"
#include "client/language/GlobalizationServiceFormatter.h"

namespace tolvex {

DESCRIBE(MilestoneChest, Component) {
    FIELDS(chestIcon, stepLabel, redFlag, chestBobber, popFX);
    HANDLERS(OnClickChest);
}

void MilestoneChest::Setup(const MilestoneData& milestone, bool golden, const StatusOf& tells,
                           const Delegate<MilestoneChest&>& onClick) {
    data = milestone;
    isGolden = golden;
    statusOf = tells;
    onClickCallback = onClick;
    // Forgets the status of an earlier milestone, so that a reused chest does not play the effect
    // during its setup.
    status = MilestoneStatus::UNINITIALIZED;
    stepLabel->SetText(GlobalizationServiceFormatter::NumberToString(data.RequiredTreshold));
    RefreshStatus();
}

const char* MilestoneChest::PictureOf(MilestoneStatus status, bool golden) {
    if (status == MilestoneStatus::OPENED) return golden ? "golden_chest_open" : "chest_open";
    // A golden chest looks the same locked and unlocked, so only the flag and the movement tell
    // that it is ready.
    if (golden) return "golden_chest_closed";
    return status == MilestoneStatus::UNLOCKED ? "chest_open_outline" : "chest_closed";
}

void MilestoneChest::RefreshStatus() {
    const MilestoneStatus before = status;
    status = statusOf(data);
    const bool isReady = status == MilestoneStatus::UNLOCKED;
    chestIcon->SetSpriteName(PictureOf(status, isGolden));
    redFlag->SetActive(isReady);
    chestBobber->Run(isReady);
    // The effect marks a change seen while the chest is on display: LOCKED to UNLOCKED plays it,
    // but the first status after Setup or a repeated UNLOCKED does not.
    if (!isReady || before == MilestoneStatus::UNINITIALIZED || before == MilestoneStatus::UNLOCKED) return;
    // Rewinds the tween, which may still stand at its end from an earlier run.
    popFX->SetFactor(0);
    popFX->PlayForward();
}

}
