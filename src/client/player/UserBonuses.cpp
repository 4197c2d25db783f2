/*
 * Keeps the player's bonuses in step with the server and answers which of them can be claimed.
 * Full responses, partial updates and two pushed events feed the same members, and listeners learn
 * of changes through events. Deals, growth fund rewards and the daily calendar are matched with
 * rows of the static storage. Deals wait until that storage is loaded, while the other queries
 * read it at once.
 */
#include "client/player/UserBonuses.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/link/Ask.h"
#include "client/link/CustomNetwork.h"
#include "client/link/StorageClient.h"
#include "client/player/GameLookups.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/player/UserUnlocks.h"
#include "shared/data/Storage.h"
#include "shared/messages/Friends.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Shop.h"
#include "shared/messages/UserBonuses.h"
#include "shared/rules/DailyWebRewardHelper.h"
#include "shared/tables/DailyWebRewardGSI.h"
#include "shared/tables/GrowthFundRewardGSI.h"
#include "shared/tables/IapGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

template<class T>
bool Contains(const std::vector<T>& values, const T& value) {
    return std::ranges::find(values, value) != values.end();
}

// Held by the process and not by a player's UserBonuses, so one subscription covers every player.
struct BonusesUpdated {
    Event<> event;
};

std::optional<DateTime> OnboardingEnd() {
    const UserInfo* const user = UserController::User();
    return user ? user->OnboardCompletionTime : std::nullopt;
}

}

UserBonuses::UserBonuses() {
    CustomNetwork::SubscribeEvent(CustomEventCode::TempDealsChanged, {this, &UserBonuses::OnTempDealsChanged});
    CustomNetwork::SubscribeEvent(CustomEventCode::SocialsChanged, {this, &UserBonuses::OnSocialChanged});
}

void UserBonuses::OnTempDealsChanged(const ParameterDictionary& parameters) {
    SetTemporaryDeals(ServerOperationMapper::Get<TempDealsChangedDTO>(parameters).TempDeals);
}

void UserBonuses::OnSocialChanged(const ParameterDictionary& parameters) {
    AddJoinedSocials(ServerOperationMapper::Get<SocialsChangedDTO>(parameters).Socials);
    // Raised here and not in SetJoinedSocial, so a channel that is set on this device raises
    // nothing.
    OnJoinedSocialsUpdated();
}

void UserBonuses::Update(const UserInfoResponse& response) {
    LatestVIPChestCollectionDate = ServerDateTime(response.DailyVipRewardCollectedDate);
    ClaimedVIPLevels = response.ClaimedVipRewardsLevel;
    SetTemporaryDeals(response.TempDeals);
}

void UserBonuses::Update(const UserBonusesDTO& changed) {
    // The type of the target is left open because some counts are a DailyCount and others a plain
    // integer. A count that the record lacks keeps its old value.
    const auto set = [](auto& own, const std::optional<std::int32_t>& count) {
        if (count) own = *count;
    };
    set(DailyStaminaPurchases, changed.CurrentStaminaPurchases);
    set(LastfocusPointPurchase, changed.PurchasedFocusPoints);
    set(FightClubEventTicketPurchases, changed.PurchasedWeightclassTickets);
    set(DisciplineStoreRefreshes, changed.DisciplineStoreRefreshes);
    set(PurchasedRerollTokens, changed.PurchasedRerollTokens);
    set(LegendaryPullsCount, changed.LegendaryPullsCount);
    if (!changed.TempDeals.IsMissing()) {
        SetTemporaryDeals(changed.TempDeals);
        // UpdateTemporaryDeals announces only a list with deals in it. Without this call,
        // listeners would go on showing the last deal after the server has withdrawn it.
        if (temporaryDeals.empty()) OnTempDealsUpdated(temporaryDeals);
    }
    if (changed.OTPBonusFighterClaimed) SetBonusFighterClaimState(*changed.OTPBonusFighterClaimed);
    AddReachedIntroEventMilestones(changed.UserChests);
    // A missing list keeps the old claims, but a list that is present and empty clears them.
    if (!changed.ClaimedGrowthFundRewards.IsMissing()) claimedGrowthFundRewards = changed.ClaimedGrowthFundRewards;
    if (!changed.ClaimedVipRewardsLevel.IsMissing()) ClaimedVIPLevels = changed.ClaimedVipRewardsLevel;
    if (!changed.ClaimedDailyWebRewards.IsMissing()) {
        claimedDailyWebRewards = changed.ClaimedDailyWebRewards;
        OnDailyWebRewardsUpdated();
    }
    // Comes last, so that listeners read the members after all of them have changed.
    OnUpdated()();
}

Event<>& UserBonuses::OnUpdated() {
    return Process::Get<BonusesUpdated>().event;
}

UserBonuses::Deals UserBonuses::GetTempDeals(IapType iapType) const {
    Deals deals = temporaryDeals;
    std::erase_if(deals, [iapType](const TemporaryDeal& deal) { return deal.Iap->Type != iapType; });
    return deals;
}

void UserBonuses::SetTemporaryDeals(const DealTimes& deals) {
    // If the storage isn't loaded yet, the list stays empty until it is.
    temporaryDeals.clear();
    UpdateTemporaryDeals(deals);
}

// The waiting call holds its own copy of the deals, since the caller's map may be gone by the time
// the storage has loaded.
void UserBonuses::UpdateTemporaryDeals(const DealTimes& deals) {
    // The player's account may come before the products.
    if (!Storage::IsLoaded())
        return StorageClient::WaitUntilLoaded({this, [this, deals] { UpdateTemporaryDeals(deals); }});
    for (const auto& [id, expiry] : deals) {
        const auto product = Storage::GetGrid<IapGSI>()->Get(id);
        if (!product) {
            // One unknown product is skipped and the remaining deals are still added.
            Log::e(Format("Can't find temporary deal iap data by id: {0}", id));
            continue;
        }
        // A product that is already offered gets its new time in the same place, so an id appears
        // only once in the list.
        const auto held = std::ranges::find(temporaryDeals, id, &TemporaryDeal::IapId);
        TemporaryDeal& deal = held != temporaryDeals.end() ? *held : temporaryDeals.emplace_back();
        deal = {id, CustomDate::ToDateTime(expiry), product};
    }
    if (!temporaryDeals.empty()) OnTempDealsUpdated(temporaryDeals);
}

void UserBonuses::RemoveTemporaryDeal(std::int32_t iapId) {
    // An id that isn't held raises no event. Removing the last deal does raise it, with an empty
    // list.
    if (std::erase_if(temporaryDeals, [iapId](const TemporaryDeal& deal) { return deal.IapId == iapId; }) != 0)
        OnTempDealsUpdated(temporaryDeals);
}

bool UserBonuses::IsClaimed(std::int32_t growthFundReward) const {
    return Contains(claimedGrowthFundRewards, growthFundReward);
}

// Includes rewards that are already claimed or still locked. With 120 coins, a requirement of 100
// is reached and one of 150 is not.
UserBonuses::GrowthFundRewards UserBonuses::ReachedGrowthFundRewards() const {
    const std::int32_t coins = Util::AmountOfEarnedCampaignCoins();
    GrowthFundRewards reached;
    for (const auto& [key, row] : Storage::GetGrid<GrowthFundRewardGSI>()->Values())
        if (row->Enabled && row->Requirement <= coins) reached.emplace_back(key, row);
    return reached;
}

bool UserBonuses::AnyClaimableGrowthFundRewards() const {
    return std::ranges::any_of(ReachedGrowthFundRewards(), [this](const auto& reward) {
        const auto& [key, row] = reward;
        // A reward that isn't free also needs its unlock, however many coins the player has
        // earned.
        const bool isOpen =
            row->IsFreeElement() || UserController::UserUnlocks().IsUnlocked(static_cast<Unlocks>(row->RequiredUnlock));
        return isOpen && !IsClaimed(key);
    });
}

// Claiming a reward makes the bank smaller; reaching one doesn't change it.
ItemIdCounts UserBonuses::GrowthFundBank() const {
    ItemIdCounts bank;
    for (const auto& [key, row] : Storage::GetGrid<GrowthFundRewardGSI>()->Values())
        if (row->Enabled && !IsClaimed(key)) ItemIdCountArrayExt::AddTo(bank, row->GetRewards());
    return bank;
}

void UserBonuses::UpdateDailyMilestoneChest(std::span<const Record<DailyMilestonesRewardDTO>> chests,
                                            bool clearOldData) {
    // Without clearing, milestones that the server didn't mention stay, and those it did are
    // overwritten by their id.
    if (clearOldData) dailyMilestoneChest.clear();
    for (const auto& chest : chests)
        dailyMilestoneChest[chest->MileStoneID] = *chest;
}

void UserBonuses::AddOpenedChest(ChestType chest) {
    if (!Contains(openedChests, chest)) openedChests.push_back(chest);
}

// Chests that aren't claimed are skipped, not removed: an opened chest only disappears through
// ReplaceOpenedChests.
void UserBonuses::AddReachedIntroEventMilestones(std::span<const Record<UserChestDTO>> chests) {
    for (const auto& chest : chests)
        if (chest->IsClaimed()) AddOpenedChest(chest->ChestType);
}

void UserBonuses::ReplaceOpenedChests(std::span<const Record<UserChestDTO>> chests) {
    openedChests.clear();
    AddReachedIntroEventMilestones(chests);
}

bool UserBonuses::GetJoinedSocial(UserAction channel) const {
    const auto joined = joinedSocials.find(channel);
    // A channel that nobody has reported counts as not joined.
    return joined != joinedSocials.end() && joined->second;
}

void UserBonuses::SetJoinedSocial(UserAction channel, bool isJoined) {
    joinedSocials[channel] = isJoined;
}

void UserBonuses::AddJoinedSocials(const Nullable<OrderedMap<std::uint8_t, std::uint8_t>>& socials) {
    if (socials.IsMissing()) return;
    // A map that is present replaces everything, including channels that SetJoinedSocial has
    // added. Only the value 1 means joined.
    joinedSocials.clear();
    for (const auto& [channel, joined] : socials)
        SetJoinedSocial(static_cast<UserAction>(channel), joined == 1);
}

void UserBonuses::SetBonusFighterClaimState(tolvex::BonusFighterClaimState state) {
    bonusFighterClaimState = state;
    OnBonusFighterClaimStateChanged();
}

std::vector<DailyWebRewardData> UserBonuses::DailyWebRewards() const {
    const auto currentDay = DailyWebRewardHelper::GetCurrentDay(OnboardingEnd(), CustomDate::ServerNow());
    if (!currentDay) return {};

    std::vector<DailyWebRewardData> calendar;
    for (const auto& [key, row] : Storage::GetGrid<DailyWebRewardGSI>()->Values()) {
        const auto day = static_cast<std::int32_t>(row->Day);
        // Claims are looked up by the row's day and not by its key, so ClaimDailyWebReward must be
        // given the day for its claim to show here.
        calendar.push_back({day, row->Reward, Contains(claimedDailyWebRewards, day), *currentDay});
    }
    return calendar;
}

bool UserBonuses::AnyClaimableWebDailyReward() const {
    // Before the calendar begins the list is empty, which gives false.
    return std::ranges::any_of(DailyWebRewards(), &DailyWebRewardData::ReadyForClaiming);
}

std::optional<DateTime> UserBonuses::NextDailyWebReward() const {
    return DailyWebRewardHelper::GetBeginOfNextDay(OnboardingEnd(), CustomDate::ServerNow());
}

void UserBonuses::GetClaimedDailyWebRewards() {
    const auto received = [this](const GetDailyWebRewardResponse& response) {
        // The server's list replaces the local one. A failed request leaves the local claims as
        // they were.
        claimedDailyWebRewards = response.ClaimedRewardIds;
        OnDailyWebRewardsUpdated();
    };
    Ask(Operations::GetDailyWebRewardOp, {}, {.answered = {this, received}, .failure = Failure::IsSilent});
}

void UserBonuses::ClaimDailyWebReward(std::int32_t id, const Delegate<>& onSuccess, const Delegate<>& onFail) {
    // The id and both callbacks are copied, because the answer may come after this method has
    // returned.
    const auto claimed = [=, this](const ClaimDailyWebRewardResponse&) {
        // The claim is recorded before the event and the callback, so both find the reward already
        // claimed in DailyWebRewards.
        claimedDailyWebRewards.push_back(id);
        OnDailyWebRewardsUpdated();
        onSuccess();
    };
    ClaimDailyWebRewardRequest request;
    request.RewardId = id;
    Ask(Operations::ClaimDailyWebRewardOp, request,
        {.answered = {this, claimed}, .failed = {this, [=](std::int16_t) { onFail(); }}});
}

}
