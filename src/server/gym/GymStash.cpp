// The gym's income over time, and the player's choice of its currencies.
#include "shared/messages/GymStash.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/gym/Gym.h"
#include "server/player/Advertising.h"
#include "server/player/Deeds.h"
#include "server/player/ManagerPerks.h"
#include "server/player/Vip.h"
#include "server/player/Wallet.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/rules/GymHelper.h"
#include "shared/rules/MemberHelper.h"
#include "shared/tables/GymTierGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex::server {

DESCRIBE(GymStashState) {
    FIELDS(LastCalculated, LastCollected, Amounts, Priority);
}

GymStashState& Gyms::Stash(Player& player) {
    auto& stash = player.Get<GymStashState>();
    const DateTime now = player.Server().Now();
    // An empty LastCollected marks a stash that has never been calculated. It starts now without
    // any income for the past, with the whole share on cash and 0 for the other currencies. Those
    // zero entries matter: SetPriority only accepts currencies that are already in the map.
    if (stash.LastCollected == DateTime()) {
        stash.LastCollected = stash.LastCalculated = now;
        for (const CurrencyType currency : GymHelper::CalculationStashCurrencyTypes)
            stash.Priority[static_cast<std::int32_t>(currency)] = currency == CurrencyType::Cash ? 1 : 0;
    }
    const auto& gym = player.Get<GymState>();
    std::vector<std::int16_t> placed;
    // Items in the store room have no position and earn nothing.
    for (const GymItemDTO& item : gym.Items)
        if (item.PositionX) placed.push_back(item.StorageItemId);
    GymHelper::CalculateStash(
        stash.Amounts, stash.Priority, stash.LastCollected, stash.LastCalculated, now, placed, gym.Current,
        {.VipPoints = Wallet::Count(player, CurrencyType::VipPoints),
         .ManagerPerkLevel = Perks::LevelsOf(player)[ManagerPerks::perk_skillful_businessman],
         .AdPerkMultiplier = PerksOf(player).AdvertisedGain(AdPerkRewardType::GymCashGeneration)});
    // This moves the start of the next calculation to now, so that no stretch of time is counted
    // twice.
    stash.LastCalculated = now;
    // Nobody can collect an empty stash, so the time in which it fills only begins with its first whole unit.
    if (std::ranges::none_of(stash.Amounts, [](const auto& amount) { return amount.second >= 1; }))
        stash.LastCollected = now;
    return stash;
}

namespace {

void Get(Player& player, const GetGymstashRequest&, GetGymstashResponse& response) {
    // Even reading the stash brings it up to date, so the client sees amounts as of this request.
    const GymStashState& stash = Gyms::Stash(player);
    response.LastCalculated = stash.LastCalculated;
    response.LastCollected = stash.LastCollected;
    response.Stash = stash.Amounts;
    response.ItemPriority = stash.Priority;
}

// Allows currencies that one of the player's gym tiers has unlocked or that they have chosen before.
bool MayEarn(Player& player, std::int32_t currency) {
    // A currency with a share above 0 stays allowed without looking at the tiers.
    if (player.Get<GymStashState>().Priority[currency] > 0) return true;
    for (const auto& [tier, row] : Storage::GetGrid<GymTierGSI>()->Values())
        if (tier <= Gyms::HighestTier(player) &&
            std::ranges::find(row->GymResourceUnlockedItemId, currency) != row->GymResourceUnlockedItemId.end())
            return true;
    return false;
}

// Shares must be multiples of 0.1 and add up to 1.
void SetPriority(Player& player, const SetGymstashPriorityRequest& request, SetGymstashPriorityResponse&) {
    // The old shares must count up to now before new ones replace them.
    GymStashState& stash = Gyms::Stash(player);
    // The changes go into a copy, so a refusal halfway leaves the player's shares as they were.
    auto priority = stash.Priority;
    for (const auto& [currency, share] : request.ItemPriority) {
        const double tenths = share * 10;
        // The negated comparison also turns away NaN, which a test for share < 0 would let
        // through. A share of 0 is accepted without MayEarn, so a currency can always be switched
        // off.
        if (!priority.Find(currency) || !(share >= 0) || std::abs(tenths - std::round(tenths)) > 1e-6 ||
            (share > 0 && !MayEarn(player, currency)))
            throw Refusal(CustomErrorCode::SetGymstashPriorityFailed);
        // Rounding removes the small error that the check tolerates: 0.30000001 is stored as 0.3.
        priority[currency] = std::round(tenths) / 10;
    }
    // The sum covers the whole map, including currencies that the request doesn't name. With cash
    // at 1, a request that only sets another currency to 0.5 adds up to 1.5 and is refused; it has
    // to lower cash to 0.5 as well.
    double sum = 0;
    for (const auto& [currency, share] : priority)
        sum += share;
    // Tenths aren't exact in binary, so the sum is compared with a tolerance.
    if (std::abs(sum - 1) > 1e-6) throw Refusal(CustomErrorCode::SetGymstashPriorityFailed);
    stash.Priority = priority;
}

void Collect(Player& player, const CollectGymstashRequest& request, CollectGymstashResponse&) {
    if (request.IsBoosted)
        Advertising::Redeem(player, VideoAd::CollectStashBoost, CustomErrorCode::CollectGymstashFailed);
    GymStashState& stash = Gyms::Stash(player);
    for (auto& [currency, amount] : stash.Amounts) {
        // Only whole units are paid out: of 12.7, 12 are paid and 0.7 stays for next time. The
        // limit of 1e9 keeps the conversion within 32 bits, and anything above it stays in the
        // stash.
        const auto whole = static_cast<std::int32_t>(std::min(amount, 1e9));
        const bool isMore = request.IsBoosted && static_cast<CurrencyType>(currency) == CurrencyType::Cash;
        const std::int32_t paid = isMore ? CollectableHelper::GetBoostedGymCashAmount(whole) : whole;
        if (paid > 0) Wallet::Give(player, {{static_cast<std::int16_t>(currency), paid}});
        // The unboosted amount is taken off, so the bonus isn't charged to the stash.
        amount -= whole;
    }
    // Stash has just set LastCalculated to now, so the time in which the stash fills starts again
    // here.
    stash.LastCollected = stash.LastCalculated;
    Deeds::Report(player, QuestAction::CollectGymIncomeXTimes);
}

const Handles getStash(Operations::GetGymstashOp, &Get);
const Handles setPriority(Operations::SetGymstashPriorityOp, &SetPriority);
const Handles collect(Operations::CollectGymstashOp, &Collect);

}

}
