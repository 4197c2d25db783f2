/*
 * Hands out rewards that a player can claim once, and keeps the lists in BonusState that prevent a
 * second claim. The request handlers check a table row and the player's progress, record the
 * claim, report the new list through Bonuses::Changed and then pay out through the wallet. The
 * functions in Bonuses do the same kind of work for other server code, such as opening chests as
 * soon as they are earned. Clothes go through GiveClothes, which turns pieces the player already
 * owns into their price. At login, the stored lists are copied into the response.
 */
#include "server/player/Bonuses.h"

#include "base/core/Process.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/player/Account.h"
#include "server/player/Letters.h"
#include "server/player/ManagerPerks.h"
#include "server/player/Wallet.h"
#include "server/player/Wardrobe.h"
#include "shared/data/Storage.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/Friends.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Rewards.h"
#include "shared/messages/Shop.h"
#include "shared/messages/UserBonuses.h"
#include "shared/rules/DailyWebRewardHelper.h"
#include "shared/rules/LooksHelper.h"
#include "shared/tables/ChestGSI.h"
#include "shared/tables/DailyWebRewardGSI.h"
#include "shared/tables/GrowthFundRewardGSI.h"
#include "shared/tables/JoinSocialRewardsGSI.h"

#include <algorithm>

namespace tolvex::server {

DESCRIBE(BonusState) {
    FIELDS(ClaimedDailyWebRewards, ClaimedGrowthFundRewards, JoinedSocials, OpenedChests, UnlockedAssets, BonusFighter);
}

namespace {

template<class T>
bool Contains(const std::vector<T>& values, const T& value) {
    return std::ranges::find(values, value) != values.end();
}

// For rewards that can be claimed only once.
template<class T>
void Claim(std::vector<T>& claimed, const T& id) {
    // Throws before the list is touched, so a refused claim leaves no trace in it. The list must
    // be a reference into the player's state, since a claim added to a copy would be forgotten.
    if (Contains(claimed, id)) throw Refusal(CustomErrorCode::ItemAlreadyClaimed);
    claimed.push_back(id);
}

std::int32_t CurrentCalendarDay(Player& player) {
    // Zero ticks mean that no time of completion is stored, and are passed on as an empty
    // optional. If the helper then finds no current day, the request is refused.
    const std::int64_t end = player.Get<AccountState>().OnboardingCompletedTicks;
    const auto day =
        DailyWebRewardHelper::GetCurrentDay(end ? std::optional(DateTime{end}) : std::nullopt, player.Server().Now());
    if (!day) throw Refusal(CustomErrorCode::OnboardingNotCompleted);
    return *day;
}

void GetDailyWebReward(Player& player, const GetDailyWebRewardRequest&, GetDailyWebRewardResponse& response) {
    response.ClaimedRewardIds = player.Get<BonusState>().ClaimedDailyWebRewards;
}

void ClaimDailyWebReward(Player& player, const ClaimDailyWebRewardRequest& request, ClaimDailyWebRewardResponse&) {
    const auto row = Storage::GetGrid<DailyWebRewardGSI>()->First(&DailyWebRewardGRSI::Day, request.RewardId);
    // Days that have passed can still be claimed, but not days to come: on day 5, the rows for
    // days 1 to 5 are accepted and the row for day 6 is refused.
    if (!row || row->Day > CurrentCalendarDay(player)) throw Refusal(CustomErrorCode::InvalidOperation);
    auto& claimed = player.Get<BonusState>().ClaimedDailyWebRewards;
    Claim(claimed, request.RewardId);
    // The devices get the whole list, not just the new id. The same holds for the growth fund and
    // the chests.
    Bonuses::Changed(player).ClaimedDailyWebRewards = claimed;
    Wallet::Give(player, row->Reward);
}

void ClaimGrowthFundReward(Player& player, const ClaimGrowthFundRewardRequest& request,
                           ClaimGrowthFundRewardResponse&) {
    const auto row = Storage::GetGrid<GrowthFundRewardGSI>()->Get(request.StorageId);
    // The campaign coins are only compared with the requirement and not spent, so one balance can
    // reach several rewards: 300 coins satisfy rows that require 100, 200 and 300. A row that
    // isn't free also needs its unlock in the account.
    const bool isReached = row && row->Enabled &&
                           row->Requirement <= Wallet::Count(player, CurrencyType::CampaignCoins) &&
                           (row->IsFreeElement() || Contains(player.Get<AccountState>().Unlocks, row->RequiredUnlock));
    if (!isReached) throw Refusal(CustomErrorCode::ClaimGrowthFundRewardFailed);
    auto& claimed = player.Get<BonusState>().ClaimedGrowthFundRewards;
    Claim(claimed, request.StorageId);
    Bonuses::Changed(player).ClaimedGrowthFundRewards = claimed;
    Wallet::Give(player, row->GetRewards());
}

OrderedMap<std::uint8_t, std::uint8_t> ShowJoined(const std::vector<UserAction>& joined) {
    OrderedMap<std::uint8_t, std::uint8_t> shown;
    for (const UserAction channel : joined)
        shown[static_cast<std::uint8_t>(channel)] = 1;
    return shown;
}

void JoinSocial(Player& player, const JoinSocialRequest& request, JoinSocialResponse&) {
    const UserAction channel = request.JoinType;
    const auto row = Storage::GetGrid<JoinSocialRewardsGSI>()->First(&JoinSocialRewardGRSI::SocialTypeAction, channel);
    if (!row) throw Refusal(CustomErrorCode::JoinSocialFailed);
    // Join does the check for duplicates and the recording in one step, so the reward can follow
    // only a first join.
    if (!Bonuses::Join(player, channel)) throw Refusal(CustomErrorCode::ItemAlreadyClaimed);
    Wallet::Give(player, row->GetScaledRewards(player.Get<AccountState>().Cohorts));
}

// Every requirement must be met at the same time, and a chest without requirements counts as
// earned. This only looks at the balances: with 10 of an item needed, 10 pass and 9 don't, and
// nothing is taken away.
bool HasEarned(Player& player, const ChestGRSI& chest) {
    return std::ranges::all_of(chest.RequiredItemIdCount, [&](const ItemIdCount& needed) {
        return Wallet::Count(player, needed.ItemId) >= needed.Count;
    });
}

RecordList<UserChestDTO> ShowOpened(const std::vector<ChestType>& opened) {
    RecordList<UserChestDTO> shown;
    shown.Emplace();
    for (const ChestType chest : opened)
        shown.push_back(std::make_shared<UserChestDTO>(UserChestDTO{chest, 1}));
    return shown;
}

void ExchangeChest(Player& player, const ExchangeSpecialDealChestRequest& request, ExchangeSpecialDealChestResponse&) {
    // A request without a type is treated as type 0, and is refused below if the table has no such
    // chest.
    const auto type = static_cast<ChestType>(request.ChestType.value_or(0));
    const auto chest = Storage::GetGrid<ChestGSI>()->Get(type);
    if (!chest) throw Refusal(CustomErrorCode::ExchangeSpecialDealChest);
    if (!HasEarned(player, *chest)) throw Refusal(CustomErrorCode::InsufficientFunds);
    // Only one-time chests are recorded. Others can be exchanged again as long as the requirements
    // are met and the price is paid.
    if (chest->OneTimeOnly) {
        auto& opened = player.Get<BonusState>().OpenedChests;
        Claim(opened, type);
        Bonuses::Changed(player).UserChests = ShowOpened(opened);
    }
    Wallet::Pay(player, chest->Price);
    Wallet::Give(player, chest->GetScaledRewards(player.Get<AccountState>().Cohorts));
    Bonuses::GiveClothes(player, chest->RewardCustomizationItems);
}

}

// The record is created on the first call. Later calls return the same one, so several functions
// can each set their own fields without losing those set before.
UserBonusesDTO& Bonuses::Changed(Player& player) {
    auto& changed = player.Changes.ChangedUserBonuses;
    if (!changed) changed = std::make_shared<UserBonusesDTO>();
    return *changed;
}

void Bonuses::UnlockAssets(Player& player, const std::vector<std::int32_t>& assets) {
    auto& unlocked = player.Get<BonusState>().UnlockedAssets;
    for (const std::int32_t asset : assets) {
        // Since new assets are added to the same list, this also skips an asset that occurs twice
        // in the argument. Only assets that are really new are reported to the devices.
        if (Contains(unlocked, asset)) continue;
        unlocked.push_back(asset);
        player.Changes.UnlockedAssets.Emplace().push_back(asset);
    }
}

// An unknown asset has an empty price, so winning it again brings nothing. Only the cash part
// depends on the player's perk levels. Currencies with an amount of zero are left out: 0 credits,
// 500 cash and 0 prestige give a single entry.
ItemIdCounts Bonuses::PriceOf(Player& player, std::int32_t asset) {
    const ZeroAssetEntryDTO* const entry = Process::Get<Wardrobe>().Find(asset);
    if (!entry) return {};
    const std::int32_t cash = LooksHelper::CashPrice(entry->CashPrice, Perks::LevelsOf(player));
    ItemIdCounts price;
    for (const auto& [currency, amount] : {std::pair(CurrencyType::Credits, entry->CreditPrice),
                                           {CurrencyType::Cash, cash},
                                           {CurrencyType::Prestige, entry->PrestigePrice}})
        if (amount > 0) price.push_back({currency, amount});
    return price;
}

std::vector<std::int32_t> Bonuses::GiveClothes(Player& player, const std::vector<std::int32_t>& clothes) {
    std::vector<std::int32_t> added;
    ItemIdCounts instead;
    for (const std::int32_t piece : clothes) {
        if (!Owns(player, piece))
            added.push_back(piece);
        else
            ItemIdCountArrayExt::AddTo(instead, PriceOf(player, piece));
    }
    // Must come after the loop. If the clothes were unlocked first, Owns would be true for all of
    // them, and the player would be paid for new pieces.
    UnlockAssets(player, added);
    if (instead.empty()) return added;
    Letter letter;
    letter.TitleKey = "ownedClothes.rewardTitle";
    letter.ContentKey = "ownedClothes.rewardContent";
    Letters::Send(player.Tx, player.Id(), letter, instead);
    return added;
}

void Bonuses::SendClothes(Player& player, const std::vector<std::int32_t>& clothes) {
    // If the player owned all of the clothes already, there is nothing new to announce.
    // GiveClothes has then sent its own letter about any price paid instead.
    if (GiveClothes(player, clothes).empty()) return;
    Letter letter;
    letter.TitleKey = "wonClothes.rewardTitle";
    letter.ContentKey = "wonClothes.rewardContent";
    Letters::Send(player.Tx, player.Id(), letter);
}

ItemIdCounts Bonuses::OpenEarnedChests(Player& player, CurrencyType earned) {
    ItemIdCounts contents;
    auto& opened = player.Get<BonusState>().OpenedChests;
    for (const auto& [type, chest] : Storage::GetGrid<ChestGSI>()->Values()) {
        const bool isOfKind = std::ranges::any_of(chest->RequiredItemIdCount, [earned](const ItemIdCount& needed) {
            return needed.ItemId == static_cast<std::int16_t>(earned);
        });
        // The currency only selects which chests to look at; HasEarned still checks all of their
        // requirements. Chests that aren't one-time are skipped, because no record would stop them
        // from opening again at each call.
        if (!isOfKind || !chest->OneTimeOnly || Contains(opened, type) || !HasEarned(player, *chest)) continue;
        opened.push_back(type);
        Changed(player).UserChests = ShowOpened(opened);
        // These contents are only collected for the caller, who must give them to the player. The
        // clothes below are handed over at once.
        ItemIdCountArrayExt::AddTo(contents, chest->GetScaledRewards(player.Get<AccountState>().Cohorts));
        SendClothes(player, chest->RewardCustomizationItems);
    }
    return contents;
}

bool Bonuses::Owns(Player& player, std::int32_t asset) {
    return Contains(player.Get<BonusState>().UnlockedAssets, asset);
}

bool Bonuses::Join(Player& player, UserAction place) {
    auto& joined = player.Get<BonusState>().JoinedSocials;
    if (Contains(joined, place)) return false;
    joined.push_back(place);
    // Sent as an event of its own rather than through Changed, with all joined channels and not
    // only the new one.
    SocialsChangedDTO change;
    change.Socials = ShowJoined(joined);
    player.Tx.Push(player.Id(), CustomEventCode::SocialsChanged, change);
    return true;
}

void Bonuses::PromiseFighter(Player& player) {
    // Acts only in the first state, so that a repeated promise can't reset a fighter who is
    // claimable already or has been claimed.
    if (player.Get<BonusState>().BonusFighter == BonusFighterClaimState::Unclaimable)
        SetBonusFighter(player, BonusFighterClaimState::Claimable);
}

void Bonuses::SetBonusFighter(Player& player, BonusFighterClaimState state) {
    player.Get<BonusState>().BonusFighter = state;
    Changed(player).OTPBonusFighterClaimed = state;
}

static const Adds<AccountStart> loyal([](Player& player, AccountStart& start) {
    if (start.IsSeasoned) Bonuses::PromiseFighter(player);
});

static const Adds<LoginBatchResponse> bonuses([](Player& player, LoginBatchResponse& response) {
    // The claimed daily rewards aren't filled in here; GetDailyWebReward answers a separate
    // request for them.
    const auto& bonuses = player.Get<BonusState>();
    response.UnlockedAssets = bonuses.UnlockedAssets;
    response.OTPBonusFighterClaimed = bonuses.BonusFighter;
    response.UserChests = ShowOpened(bonuses.OpenedChests);
    response.ClaimedGrowthFundRewards = bonuses.ClaimedGrowthFundRewards;
    response.JoinedSocials = ShowJoined(bonuses.JoinedSocials);
});

static const Handles getDailyWebReward(Operations::GetDailyWebRewardOp, GetDailyWebReward);
static const Handles claimDailyWebReward(Operations::ClaimDailyWebRewardOp, ClaimDailyWebReward);
static const Handles claimGrowthFundReward(Operations::ClaimGrowthFundRewardOp, ClaimGrowthFundReward);
static const Handles joinSocial(Operations::JoinSocialOp, JoinSocial);
static const Handles exchangeChest(Operations::ExchangeSpecialDealChestOp, ExchangeChest);

}
