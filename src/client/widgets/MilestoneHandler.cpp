/*
 * Places chests along a progress bar and leads a chest from the click to the claimed reward. A
 * click opens the popup with OnTryToClaimMilestone as its claim delegate, which calls
 * `claimAction` with the milestone's ID, at once or by way of a ticket warning. The owner answers
 * through ProceedWithBonusRewards, which lets the popup hand out the content or hides it.
 * `afterClaimAction` waits until the popup has closed and runs only after a successful claim.
 */
#include "client/widgets/MilestoneHandler.h"

#include "base/ui/Area.h"
#include "client/foundation/CurrencyItems.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/MilestoneContentsDisplay.h"
#include "client/widgets/ProgressBarTweener.h"
#include "client/widgets/Screens.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(MilestoneHandler, Component) {
    FIELDS(milestoneBarTweener, milestoneParent, milestoneChestTemplate, pointsSprite);
}

void MilestoneHandler::Init(const Milestones& milestones, float progress) {
    claimAction = milestones.claim;
    hasBonusChance = milestones.hasBonusChance;
    // An open popup may show one of the chests, so they stay.
    for (; chests.size() > milestones.marks.size(); chests.pop_back())
        chests.back()->Object().Destroy();
    // After both loops there are as many chests as marks, so one index fits both lists below.
    while (chests.size() < milestones.marks.size())
        chests.emplace_back(milestoneChestTemplate.Make(milestoneParent.Get()));
    // At least 1, so that a missing maximum doesn't divide by zero.
    const auto whole = static_cast<float>(std::max(milestones.maxProgress, 1));
    for (std::size_t i = 0; i < chests.size(); ++i) {
        const MilestoneData& mark = milestones.marks[i];
        // With thresholds 10, 50 and 100 and a maximum of 100, the second chest is at 0.5 of a
        // normal bar, but at 2/3 of an even one.
        const float reached = milestones.isEven ? ProgressBetween(milestones.marks, mark.RequiredTreshold)
                                                : static_cast<float>(mark.RequiredTreshold) / whole;
        auto* const area = chests[i]->GetComponent<ui::Area>();
        // Half the width to the left puts the chest's middle on the mark. A threshold above the
        // maximum stays at the end of the bar.
        area->SetAnchor(ui::Side::Left, {milestoneParent, std::min(reached, 1.F), -area->Width() / 2});
        // The last mark is recognised by its address, so `mark` has to be a reference into
        // `marks`, not a copy.
        chests[i]->Setup(mark, milestones.endsInGold && &mark == &milestones.marks.back(), milestones.statusOf,
                         {this, &MilestoneHandler::MilestoneClicked});
    }
    RefreshBar(progress);
}

// Each milestone fills an equal part of the bar, and points between two of them fill their part in
// proportion. With thresholds 10, 50 and 100, 30 points give 1/3 + 1/3 * 20/40 = 0.5.
float MilestoneHandler::ProgressBetween(const std::vector<MilestoneData>& marks, std::int32_t points) {
    const float step = 1 / static_cast<float>(std::max<std::size_t>(marks.size(), 1));
    float progress = 0;
    std::int32_t before = 0;
    for (const MilestoneData& mark : marks) {
        // Points equal to a threshold have passed it, so they count from the start of the next
        // part.
        if (points < mark.RequiredTreshold)
            return progress + step * static_cast<float>(points - before) /
                                  static_cast<float>(std::max(mark.RequiredTreshold - before, 1));
        progress += step;
        before = mark.RequiredTreshold;
    }
    // Reached at or above the last threshold, and for an empty list.
    return 1;
}

void MilestoneHandler::RefreshBar(float progress) {
    constexpr float seconds = 1;
    const auto refresh = [this] {
        for (const Ref<MilestoneChest>& chest : chests)
            chest->RefreshStatus();
    };
    milestoneBarTweener->TweenToValue(std::min(progress, 1.F), seconds, {this, refresh});
}

void MilestoneHandler::MilestoneClicked(MilestoneChest& chest) {
    if (IsClickingChestLocked) return;
    // The claim delegates carry no chest, so the claim and its result refer to this one.
    currentMilestoneChest = &chest;
    chest.RefreshStatus(); // the time to claim it may have ended
    PopupSystem::Instance().Show(Popups::MilestoneContentsDisplay,
                                 MilestoneContents{.chest = &chest,
                                                   .claim = {this, &MilestoneHandler::OnTryToClaimMilestone},
                                                   .hasBonusChance = hasBonusChance,
                                                   .pointsSprite = pointsSprite},
                                 {this, &MilestoneHandler::HandleContentsClosed});
}

// Asks first if the player already has plenty of tickets.
void MilestoneHandler::OnTryToClaimMilestone() {
    const std::int32_t tickets = CurrencyItems::FightClubTickets(currentMilestoneChest->Data().Rewards);
    // Claim now depends on the delegate given to the warning; nothing is sent from here.
    if (UserController::UserEconomy().CheckIfMaxFightClubTickets(tickets))
        return PopupSystem::Instance().ShowMaxFightClubWarning({this, &MilestoneHandler::Claim}, {});
    Claim();
}

void MilestoneHandler::Claim() {
    claimAction(currentMilestoneChest->Data().ID);
}

void MilestoneHandler::ProceedWithBonusRewards(bool success, const ItemIdCounts& additionalBonusRewards) {
    // Must be set before the popup can close, because HandleContentsClosed reads it.
    hasClaimed = success;
    if (currentMilestoneChest) currentMilestoneChest->RefreshStatus();
    auto* const contents = PopupSystem::Instance().GetPopup<MilestoneContentsDisplay>();
    // Without an open popup no closing will be reported, so the claim is finished here.
    if (!contents || !contents->IsActive()) return HandleContentsClosed();
    success ? contents->HandOut(additionalBonusRewards) : contents->Hide();
}

void MilestoneHandler::HandleContentsClosed() {
    // Clearing the flag while reading it makes the action run once per successful claim, and not
    // when a popup is closed without one.
    if (std::exchange(hasClaimed, false)) afterClaimAction();
}

}
