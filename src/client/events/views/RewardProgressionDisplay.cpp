/*
 * Shows a reward track whose steps each hold a free and a premium reward, and moves the bar to the
 * player's score. RefreshProgression builds the steps or keeps them, sets the target of the bar
 * and scrolls; Frame then moves the bar and passes each value on to the rows. Slots follow their
 * reward's data and redraw when it changes. A tap goes from the slot to the track, which holds the
 * claimed reward until CompleteClaim, so Init has to supply the claim delegate before the first
 * tap.
 */
#include "client/events/views/RewardProgressionDisplay.h"

#include "base/engine/World.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Tween.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/PackageContentListItem.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(RewardProgressionNodeSlot, Component) {
    FIELDS(item, lockedIndicator, claimableIndicator, redDot, claimedIndicator, previewButton, loadingWheel, claimFX);
    HANDLERS(OnTap, OnPreview);
}
DESCRIBE(RewardProgressionDualElement, ui::ListRow) {
    FIELDS(requirementLabel, reached, lit, way, freeSlot, premiumSlot);
}
DESCRIBE(RewardProgressionDisplay, Component) {
    FIELDS(steps, progressLabel, fillUpBarAnimationDuration);
}

using enum RewardProgressionNodeStatus;

// Reward

void RewardProgressionNodeSlot::Init(const NodePointer& data, RewardProgressionDisplay& track) {
    owner = &track;
    Follow(data);
    // Assets take precedence: a reward with both an asset and a currency shows the asset. The data
    // must not be null here, although Follow accepts that.
    const bool isWorn = !node->AssetIDs.empty();
    const bool isSomething = isWorn || node->Currency;
    item->Object().SetActive(isSomething);
    if (isWorn)
        item->InitAsset(node->AssetIDs.front(), true);
    else if (node->Currency)
        item->InitCurrency(std::make_shared<CurrencyData>(*node->Currency), true);
    previewButton->SetActive(isWorn);
    // A row can be filled while a claim is running, so the loading wheel is taken from the track's
    // state.
    SetClaimInProgress(track.IsClaiming(node));
    RefreshStatusVisuals();
}

void RewardProgressionNodeSlot::Follow(const NodePointer& data) {
    // The same delegate serves to remove and to add. If the old reward weren't released, a reused
    // slot would still react to its updates.
    const Delegate<const RewardProgressionNodeData&> updated(this, &RewardProgressionNodeSlot::OnDataUpdated);
    if (node) node->OnDataUpdated -= updated;
    node = data;
    if (node) node->OnDataUpdated += updated;
}

void RewardProgressionNodeSlot::OnDataUpdated(const RewardProgressionNodeData& data) {
    // Compares with the status on display, so this has to happen before RefreshStatusVisuals
    // overwrites it. The effect plays only when the claim happens in view of the slot, not for a
    // reward that was already claimed when the slot was filled.
    if (data.RewardStatus == Claimed && currentStatusShown == Claimable) {
        claimFX->ResetToBeginning();
        claimFX->PlayForward();
    }
    RefreshStatusVisuals();
}

void RewardProgressionNodeSlot::RefreshStatusVisuals() {
    currentStatusShown = node->RewardStatus;
    lockedIndicator->SetActive(currentStatusShown == LockedByProgress || currentStatusShown == LockedByPurchase);
    claimableIndicator->SetActive(currentStatusShown == Claimable);
    claimedIndicator->SetActive(currentStatusShown == Claimed);
}

void RewardProgressionNodeSlot::SetClaimInProgress(bool inProgress) {
    loadingWheel->SetActive(inProgress);
}

bool RewardProgressionNodeSlot::ShowsRedDot() const {
    return redDot->IsVisible();
}

void RewardProgressionNodeSlot::OnTap() {
    if (node->RewardStatus == Claimable) owner->AttemptToClaim(node);
}

void RewardProgressionNodeSlot::OnPreview() {
    if (!node->AssetIDs.empty()) owner->PreviewAsset(node->AssetIDs.front());
}

// Step

void RewardProgressionDualElement::Fill(const RewardStep& step) {
    // Stored first, because UpdateProgress reads the step from here.
    shown = step;
    requirementLabel->SetText(GlobalizationServiceFormatter::NumberToString(step.requirement));
    freeSlot->Init(step.rewards.free, *step.track);
    premiumSlot->Init(step.rewards.premium, *step.track);
    UpdateProgress(step.track->ShownProgress());
}

void RewardProgressionDualElement::UpdateProgress(float userProgress) {
    const auto begin = static_cast<float>(shown.before), end = static_cast<float>(shown.requirement);
    const Color color = ui::Ink::Named(shown.track->IsElite() ? "special" : "accent");
    way->foreground->SetColor(color);
    lit->SetColor(color);
    // The bar's part within this step. From 100 to 250, a score of 175 gives 75 / 150 = 0.5. Steps
    // already passed are clamped to 1 and later ones to 0; the minimum of 1 avoids a division by
    // zero when both requirements are equal.
    way->SetValue(std::clamp((userProgress - begin) / std::max(end - begin, 1.F), 0.F, 1.F));
    reached->SetActive(userProgress >= end);
    requirementLabel->Object().SetActive(userProgress < end);
}

// Track

void RewardProgressionDisplay::Init(const Delegate<std::int32_t, bool>& claim, const Delegate<std::int32_t>& preview) {
    onClaim = claim;
    onPreviewAsset = preview;
}

void RewardProgressionDisplay::RefreshProgression(const DualRewardProgressionData& data, bool startOver) {
    const auto& milestones = data.RewardCollection();
    // Another first reward means that this is a different track. The checks for empty lists come
    // first, because the comparison reads the first entry of both.
    startOver |= steps->Count() == 0 || milestones.Empty() ||
                 steps->EntryAt<RewardStep>(0).rewards.free != milestones.begin()->second.free;
    // If none of the three finds a milestone, the place stays empty and the track doesn't scroll.
    place = data.GetLowestUnclaimedMilestoneID();
    if (!place) place = data.GetHighestClaimedMilestoneID();
    if (!place) place = data.GetFirstMilestoneID();
    if (startOver) {
        // Reset before the rows are filled, since they read the running claim and the shown
        // progress. The bar thus fills up from 0.
        claimed.reset();
        ShowProgress(0);
        std::vector<RewardStep> all;
        std::int32_t before = 0;
        // Each step begins where the one before it ends: requirements of 100, 250 and 400 get 0,
        // 100 and 250 as their start. This needs the milestones in ascending order.
        for (const auto& [requirement, milestone] : milestones)
            all.push_back({requirement, std::exchange(before, requirement), milestone, Ref(this)});
        steps->Clear();
        steps->Show(std::move(all));
    }
    const auto progress = static_cast<float>(data.Progress());
    const bool hasPass = data.IsPremiumUnlocked();
    // The pass changes the colour of the bar, so the rows are drawn again even if the score is the
    // same.
    if (std::exchange(isElite, hasPass) != hasPass) ShowProgress(shownProgress);
    // With the same target, a movement in progress goes on undisturbed and the player's scroll
    // position is kept.
    if (progress == to && !startOver) return;
    // Starts from the value on display, so a new score during the movement doesn't make the bar
    // jump.
    from = shownProgress;
    to = progress;
    passed = 0;
    StartCenteringOnMilestone();
}

void RewardProgressionDisplay::Frame() {
    if (shownProgress == to) return;
    passed += World::Current().GetTime().Delta();
    const float part = std::min(passed / fillUpBarAnimationDuration, 1.F);
    // Starts and ends slowly. After 0.5 of 2 seconds the part is 0.25, which becomes 0.15625; from
    // 100 to 300 the bar is then at 131.25. At the end the target itself is set, so the comparison
    // above stops the movement.
    ShowProgress(part < 1 ? std::lerp(from, to, part * part * (3 - 2 * part)) : to);
}

void RewardProgressionDisplay::ShowProgress(float progress) {
    shownProgress = progress;
    progressLabel->SetText(GlobalizationServiceFormatter::NumberToString(static_cast<std::int32_t>(progress)));
    // Rows that are filled later read the shown progress themselves.
    for (const auto& row : steps->Rows())
        static_cast<RewardProgressionDualElement&>(*row).UpdateProgress(progress);
}

void RewardProgressionDisplay::StartCenteringOnMilestone() {
    // Searches by the id of the free reward; an empty place matches none.
    for (int i = 0; i < steps->Count(); ++i)
        if (steps->EntryAt<RewardStep>(i).rewards.free->ID == place) return steps->GoTo(i, 0.5F);
}

void RewardProgressionDisplay::GoOn() {
    const auto slots = steps->Object().GetComponentsInChildren<RewardProgressionNodeSlot>();
    // The place is still the one from the last RefreshProgression, so that has to run after a
    // claim for this to reach the next reward.
    if (std::ranges::none_of(slots, &RewardProgressionNodeSlot::ShowsRedDot)) StartCenteringOnMilestone();
}

// Asks first if the player already has plenty of tickets.
void RewardProgressionDisplay::AttemptToClaim(const RewardProgressionNodeSlot::NodePointer& reward) {
    if (claimed) return;
    // Set before the warning appears, so further taps are ignored while the player decides.
    claimed = reward;
    const bool isTickets = reward->Currency && reward->Currency->CurrencyType == CurrencyType::TournamentTicket;
    const std::int32_t tickets = isTickets ? reward->Currency->Count() : 0;
    if (UserController::UserEconomy().CheckIfMaxFightClubTickets(tickets))
        return PopupSystem::Instance().ShowMaxFightClubWarning({this, &RewardProgressionDisplay::Claim},
                                                               {this, &RewardProgressionDisplay::CompleteClaim});
    Claim();
}

void RewardProgressionDisplay::Claim() {
    ShowClaiming();
    onClaim(claimed->ID, claimed->IsPremiumReward);
}

void RewardProgressionDisplay::CompleteClaim() {
    // Also the way out when the player declines the warning. The reward is reset first so that the
    // wheels stop and the next tap is accepted.
    claimed.reset();
    ShowClaiming();
}

void RewardProgressionDisplay::ShowClaiming() {
    for (const auto& row : steps->Rows())
        for (const auto& slot : row->Object().GetComponentsInChildren<RewardProgressionNodeSlot>(Inactive::Include))
            slot->SetClaimInProgress(claimed && slot->RewardData() == claimed);
}

}
