/*
 * Shows the rewards for campaign progress and lets the player claim them. Populate is the centre:
 * it turns the reward table into steps sorted by requirement, gives them to the list, and updates
 * the product, the bank and the stored progress. Each row passes its rewards to its elements,
 * together with a delegate that brings a tap back to HandleReward. A claim ends in another
 * Populate, as does an update of the player's bonuses, so states are worked out anew instead of
 * being changed in place.
 */
#include "client/shop/views/GrowthFundScreen.h"

#include "base/ui/Button.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/GameLookups.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserOperations.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/GenericRewardPopup.h"
#include "shared/data/Storage.h"
#include "texts/Common.h"
#include "texts/Shop.h"

#include <algorithm>
#include <map>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(GrowthFundProductElement, IAPStoreElement) {}

DESCRIBE(GrowthFundRewardElement, Component) {
    FIELDS(prerenderSprite, amount, claimButtonText, claimHighlight, lockedSection, lockedAttainedSection,
           claimedSection, redDot);
    HANDLERS(OnTap);
}

DESCRIBE(GrowthFundStepRow, ui::ListRow) {
    FIELDS(campaignPointProgress, freeReward, fundReward, arrow);
}

DESCRIBE(GrowthFundScreen, IAPStoreScreen) {
    FIELDS(productElement, steps, currentCampainProgress, value, creditTitleLabel, creditValueLabel);
}

namespace {

// This exact text finds the value saved on the device. With another key, progress seen earlier
// would count as news again.
constexpr const char* SeenKey = "HighestSeenReachedGrowthFundRewardTreshold";
constexpr int PreRenderedCreditsSteps = 5;

// Only the first reward of a row counts as its credits; a row without rewards gives 0.
std::int32_t CreditsOf(const GrowthFundRewardGRSI& row) {
    return row.GetRewards().empty() ? 0 : row.GetRewards().front().Count;
}

// Scales the credits against the largest reward in the table, disabled rows included, to an index
// from 1 to 5. If the most is 1000, 400 credits give 400 * 5 / 1000 + 1 = 3, and 1000 credits give
// 6, which is cut to 5. A table without credits gives 1, which also avoids a division by zero.
int GetPreRenderedSpriteIndex(std::int32_t credits) {
    std::int32_t most = 0;
    for (const auto& [id, row] : Storage::GetGrid<GrowthFundRewardGSI>()->Values())
        most = std::max(most, CreditsOf(*row));
    return most == 0 ? 1 : std::min(credits * PreRenderedCreditsSteps / most + 1, PreRenderedCreditsSteps);
}

GrowthFundRewardState StateOf(std::int32_t id, const GrowthFundRewardGRSI& row, std::int32_t coins) {
    using enum GrowthFundRewardState;
    const auto& claimed = UserController::UserBonuses().ClaimedGrowthFundRewards();
    // Comes before the other tests, since a claimed reward also meets its requirement and would
    // otherwise look claimable again.
    if (std::ranges::find(claimed, id) != claimed.end()) return Claimed;
    const bool isReached = coins >= row.Requirement;
    // Free rewards need no unlock, so they can't get a locked state. With 60 coins and a
    // requirement of 50, a reward of the fund is LockedAttained before its unlock and Claimable
    // after it.
    if (row.IsFreeElement() || UserController::UserUnlocks().IsUnlocked(static_cast<Unlocks>(row.RequiredUnlock)))
        return isReached ? Claimable : UnlockedUnattained;
    return isReached ? LockedAttained : LockedUnattained;
}

std::vector<GrowthFundStep> FindSteps(std::int32_t coins, std::int32_t seenBefore,
                                      const Delegate<const GrowthFundStep::Reward&>& onTap) {
    // The map joins rows with the same requirement into one step and sorts the steps upwards.
    // FindPlaceToBegin and the search for the highest reached step in Populate rely on that order.
    std::map<std::int32_t, GrowthFundStep> steps;
    for (const auto& [id, row] : Storage::GetGrid<GrowthFundRewardGSI>()->Values()) {
        // Must precede the access to the map, which would create an empty step for a disabled row.
        if (!row->Enabled) continue;
        GrowthFundStep& step = steps[row->Requirement];
        step.requirement = row->Requirement;
        step.earned = coins;
        step.onTap = onTap;
        const GrowthFundRewardState state = StateOf(id, *row, coins);
        // The comparison is strict: if 50 was seen before, a locked reward at 50 is no news, but
        // one at 60 is once it's reached.
        const bool isNews = state == GrowthFundRewardState::LockedAttained && row->Requirement > seenBefore;
        const GrowthFundStep::Reward reward{id, row, state, isNews};
        // Free rewards go to the front and the others to the end, because the row reads its two
        // places from front and back.
        step.rewards.insert(row->IsFreeElement() ? step.rewards.begin() : step.rewards.end(), reward);
    }
    std::vector<GrowthFundStep> ordered;
    for (auto& [requirement, step] : steps)
        ordered.push_back(std::move(step));
    // An empty table gives no steps, and back() on an empty vector is undefined.
    if (!ordered.empty()) ordered.back().isLast = true;
    return ordered;
}

// Starts at the first claimable reward, else at the first one not reached; in the middle if all are claimed.
int FindPlaceToBegin(const std::vector<GrowthFundStep>& steps) {
    // Finds the first step in which at least one reward has the wanted state.
    const auto holds = [&](GrowthFundRewardState wanted) {
        return std::ranges::find_if(steps, [&](const GrowthFundStep& step) {
            return std::ranges::find(step.rewards, wanted, &GrowthFundStep::Reward::state) != step.rewards.end();
        });
    };
    auto found = holds(GrowthFundRewardState::Claimable);
    if (found == steps.end()) found = holds(GrowthFundRewardState::UnlockedUnattained);
    // Locked rewards aren't searched for, so a list with only claimed and locked ones also starts
    // in the middle: index 3 of 7 steps. An empty list gives 0.
    return static_cast<int>(found == steps.end() ? steps.size() / 2 : found - steps.begin());
}

}

bool GrowthFundStep::Reward::IsReached() const {
    return state != GrowthFundRewardState::LockedUnattained && state != GrowthFundRewardState::UnlockedUnattained;
}

void GrowthFundProductElement::InitializeUI() {
    IAPStoreElement::InitializeUI();
    descriptionLabel->Object().SetActive(IapData()->AnyPurchasesRemaining());
    descriptionLabel->SetText(Screens_IAPStore_GrowthFund::Description(
        GlobalizationServiceFormatter::NumberToString(IapData()->Row().DiscountValue)));
}

void GrowthFundRewardElement::Init(const GrowthFundStep::Reward& reward,
                                   const Delegate<const GrowthFundStep::Reward&>& onTapCallback) {
    using enum GrowthFundRewardState;
    // Keeps a copy, because OnTap passes the reward on later, when the caller's steps may be gone.
    shown = reward;
    onTap = onTapCallback;
    const std::int32_t credits = CreditsOf(*reward.row);
    prerenderSprite->SetSpriteName("SmallSelect_Credits" + std::to_string(GetPreRenderedSpriteIndex(credits)));
    prerenderSprite->SetAlpha(reward.state == Claimed ? 0.35F : 1);
    amount->SetText(GlobalizationServiceFormatter::NumberToString(credits));
    // A reached reward of an unbought fund can be pressed too, although it can't be claimed:
    // HandleReward answers by shaking the product.
    const bool canBePressed = reward.state == LockedAttained || reward.state == Claimable;
    // A free reward that isn't reached still shows its claim text, but in the disabled colour.
    claimButtonText->Object().SetActive(canBePressed || (reward.IsFree() && reward.state != Claimed));
    claimButtonText->SetText(reward.state == LockedAttained ? Screens_IAPStore_GrowthFund::BuyToClaim
                                                            : Game_Common::claim);
    claimButtonText->SetColor(ui::Ink::Named(canBePressed ? "accent" : "disabled"));
    GetComponent<ui::Button>()->SetInteractable(canBePressed);
    claimHighlight->SetActive(reward.IsReached());
    // The two locked sections are independent. A reward of the fund that is neither reached nor
    // unlocked shows both, one that is only unlocked shows the first, and one that is only reached
    // shows the second.
    lockedSection->SetActive(!reward.IsFree() && !reward.IsReached());
    lockedAttainedSection->SetActive(reward.state == LockedUnattained || reward.state == LockedAttained);
    claimedSection->SetActive(reward.state == Claimed);
    redDot->SetActive(reward.state == Claimable || reward.isNews);
}

void GrowthFundStepRow::Fill(const GrowthFundStep& step) {
    campaignPointProgress->SetText(
        Game_Common::Unit1OutOfUnit2(GlobalizationServiceFormatter::NumberToString(step.earned),
                                     GlobalizationServiceFormatter::NumberToString(step.requirement)));
    campaignPointProgress->SetColor(ui::Ink::Named(step.earned >= step.requirement ? "good" : "bad"));
    arrow->SetActive(!step.isLast);
    // A single reward takes the first place, whatever its kind. The size is tested again before
    // front and back are read, since a step may hold fewer than two rewards.
    freeReward->Object().SetActive(!step.rewards.empty());
    fundReward->Object().SetActive(step.rewards.size() > 1);
    if (!step.rewards.empty()) freeReward->Init(step.rewards.front(), step.onTap);
    if (step.rewards.size() > 1) fundReward->Init(step.rewards.back(), step.onTap);
}

void GrowthFundScreen::Init() {
    IAPStoreScreen::Init();
    UserBonuses::OnUpdated() += {this, &GrowthFundScreen::Populate};
    // Read once and kept, because Populate raises the stored value through RememberSeen. Reading
    // it again on each Populate would remove the red dots for news while the player is still
    // looking.
    seenBefore = UserPlayerPrefs::GetInt(SeenKey);
}

void GrowthFundScreen::Populate() {
    const auto funds = IAPController::Get().GetAvailableToShowIAPs(IapType::GrowthFund);
    const bool isBought = !funds.empty() && funds.front()->BoughtAmount() > 0;
    // Without a fund to show, the null product hides the element.
    ShowElement(*productElement, funds.empty() ? nullptr : funds.front());

    const std::int32_t coins = Util::AmountOfEarnedCampaignCoins();
    const auto all = FindSteps(coins, seenBefore, {this, &GrowthFundScreen::HandleReward});
    steps->Show(all);
    // Only the first Populate scrolls; later ones, such as after a claim, leave the player's
    // position alone. It follows Show so that the index refers to the rows just set.
    if (!std::exchange(isCentered, true)) steps->GoTo(FindPlaceToBegin(all));
    currentCampainProgress->SetText(GlobalizationServiceFormatter::NumberToString(coins));

    // Stays 0 if the bank holds no credits, and then the value is hidden.
    std::int32_t bank = 0;
    for (const ItemIdCount& item : UserController::UserBonuses().GrowthFundBank())
        if (item.CurrencyType() == CurrencyType::Credits) bank = item.Count;
    value->SetActive(bank > 0);
    creditTitleLabel->SetText(isBought ? Screens_IAPStore_GrowthFund::ValueLeft
                                       : Screens_IAPStore_GrowthFund::TotalValue);
    creditValueLabel->SetText(GlobalizationServiceFormatter::NumberToString(bank));

    // The steps are in ascending order, so the last match is the highest. With 60 coins and steps
    // at 25, 50 and 100 the result is 50; below the first step it's 0.
    std::int32_t reached = 0;
    for (const GrowthFundStep& step : all)
        if (coins >= step.requirement) reached = step.requirement;
    RememberSeen(reached);
}

void GrowthFundScreen::RememberSeen(std::int32_t requirement) {
    // The stored value only rises. It's written before the request, so a notification that reads
    // it finds the new value.
    if (requirement > UserPlayerPrefs::GetInt(SeenKey)) UserPlayerPrefs::SetInt(SeenKey, requirement);
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::ClaimableGrowthFundReward);
}

void GrowthFundScreen::HandleReward(const GrowthFundStep::Reward& reward) {
    if (reward.state == GrowthFundRewardState::LockedAttained) return productElement->Shake();
    if (reward.state != GrowthFundRewardState::Claimable) return;
    // Copies the rewards, because reward refers to the element's own field, which a Populate
    // during the request can overwrite. A failed claim also leads to Populate, so the list shows
    // the current state again.
    const auto claimed = [this, rewards = reward.row->GetRewards()](bool worked) {
        if (worked)
            PopupSystem::Instance().Show(Popups::GenericRewardPopup,
                                         ReceivedReward{.items = rewards, .closesByItself = true, .secondsToRead = 2});
        Populate();
    };
    UserOperations::ClaimGrowthFundReward(reward.id, {this, claimed});
}

}
