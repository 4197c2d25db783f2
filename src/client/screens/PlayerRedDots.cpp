/*
 * Registers the red dot rules that need only the player's data and local settings. Each static
 * RedDotRule enters its function into the shared table during static initialization, and
 * NotificationManager calls it later at each refresh. Rules that use the player's data show no dot
 * while HasUserData is false; those that use only local settings read them directly.
 */
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/screens/NotificationManager.h"
#include "shared/data/Storage.h"
#include "shared/tables/GrowthFundRewardGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/VipLevelGSI.h"

#include <algorithm>

// Red dots that depend only on the player's state and local settings. Features define their own dots.
namespace tolvex {

namespace {

// The best available gym that the player's popularity unlocks.
std::uint8_t HighestUnlockedGymTier() {
    const std::int32_t popularity = UserController::UserEconomy().Prestige().Count;
    std::uint8_t lowest = UINT8_MAX;
    std::uint8_t highest = 0;
    for (const auto& [gym, type] : Storage::GetGrid<GymTypeGSI>()->Values()) {
        lowest = std::min(lowest, type->Tier);
        const auto tier = type->GymTierGRSI();
        if (tier && tier->RequiredPrestigeToUnlock <= popularity) highest = std::max(highest, type->Tier);
    }
    // 0 means that no requirement is met, so the lowest tier is the fallback. If a gym of tier 0
    // is the best one unlocked, it is also the lowest, and the result is the same.
    if (highest == 0) return lowest;
    const auto unlocked = UserController::UserUnlocks().GetHighestGymTierUnlocked();
    // Popularity alone is not enough: if it reaches tier 5 but the highest unlocked tier is 3, the
    // result is 3. Without a value there is no such limit.
    return unlocked ? std::min(highest, static_cast<std::uint8_t>(*unlocked)) : highest;
}

bool HasUnseenGrowthFundReward() {
    // With 20 stored, a reached reward that requires 30 shows the dot, and one that requires 20
    // doesn't.
    const std::int32_t seen = UserPlayerPrefs::GetInt("HighestSeenReachedGrowthFundRewardTreshold", 0);
    return std::ranges::any_of(UserController::UserBonuses().ReachedGrowthFundRewards(),
                               [&](const auto& reward) { return reward.second->Requirement > seen; });
}

}

using enum NotificationTypes;

static const RedDotRule history(History, [] {
    return UserPlayerPrefs::GetInt(Constant::PlayerPref::PlayerPrefsUnseenHistoryEventsString, 0) > 0;
});

static const RedDotRule facilities(ShopFacilities, [] {
    const UserGymData* const gym = UserController::UserGymData();
    return gym && UserController::HasUserData() && gym->HighestGymTier() < HighestUnlockedGymTier();
});

static const RedDotRule unplacedItems(UnplacedItems, [] {
    // The comparison is strict, so equal dates show no dot; the VIP flag can still show it.
    return UserPlayerPrefs::GetDateTime("LastBoughtItem", {}, true) >
               UserPlayerPrefs::GetDateTime("LastWentToDesign", {}, true) ||
           UserPlayerPrefs::GetBool("PlayerHasNewVIPItems", false);
});

static const RedDotRule bonusFighter(BonusFighter, [] {
    return UserController::HasUserData() &&
           UserController::UserBonuses().BonusFighterClaimState() == BonusFighterClaimState::Claimable;
});

static const RedDotRule growthFund(ClaimableGrowthFundReward, [] {
    return UserController::HasUserData() &&
           (UserController::UserBonuses().AnyClaimableGrowthFundRewards() || HasUnseenGrowthFundReward());
});

static const RedDotRule stashResource(NewGymStashResourceUnlocked, [] {
    return UserPlayerPrefs::GetBool("PlayerHasUnlockedNewGymStashResource", false);
});

// The player's VIP level is higher than all claimed levels.
static const RedDotRule vipReward(VIPRewardUnclaimed, [] {
    if (!UserController::HasUserData()) return false;
    const auto& claimed = UserController::UserBonuses().ClaimedVIPLevels;
    // std::ranges::max needs at least one element, so no claims count as level 0. With levels 1
    // and 3 claimed, the dot appears from level 4.
    const std::int32_t highest = claimed.empty() ? 0 : std::ranges::max(claimed);
    return highest < Storage::GetGrid<VipLevelGSI>()->GetVipLevel(UserController::UserEconomy().VIPPoints().Count);
});

}
