/*
 * Lists the chests that daily objective points unlock, tells which can be opened, and claims them
 * from the server. The points come from UserEconomy and the opened chests from UserBonuses, so
 * nothing here stores a chest's state. A process-wide Midnight object watches for a drop in the
 * points and then updates the opened chests with an empty list; it also owns the callbacks of a
 * claim.
 */
#include "client/quests/DailyMilestones.h"

#include "base/core/Process.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/link/Ask.h"
#include "client/player/GameMoments.h"
#include "client/player/GladiatorHooks.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "client/screens/NotificationManager.h"
#include "shared/data/Storage.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Rewards.h"
#include "shared/tables/DailyQuestRewardsGSI.h"

namespace tolvex {

namespace {

std::int32_t Points() {
    return UserController::UserEconomy().DailyObjectivePoints().Count;
}

// The server ends the day by resetting the points.
struct Midnight : Trackable {
    // The last count received. It starts at 0, so the first message only records a count and is
    // not taken for a reset.
    std::int32_t points = 0;

    Midnight() {
        MessageHub::Instance().Subscribe<UserCountableItemsUpdateGM>(
            {this, [this](const UserCountableItemsUpdateGM& message) {
                 // The exchange stores the new count and yields the old one, so a change from 60
                 // to 0 counts as a reset and one from 60 to 80 does not. It is evaluated before
                 // the test for user data, so the count is remembered even without a user.
                 for (const CountableItemDTO& item : message.ItemDTOs)
                     if (item.BaseItemId == static_cast<std::int16_t>(CurrencyType::DailyObjectivePoints) &&
                         item.Count < std::exchange(points, item.Count) && UserController::HasUserData())
                         UserController::UserBonuses().UpdateDailyMilestoneChest({}, true);
             }});
    }
};

}

std::vector<MilestoneData> DailyMilestones::GetAllMilestones() {
    // Can be null; the rewards are then scaled for gym tier 0.
    const UserGymData* const gyms = UserController::UserGymData();
    std::vector<MilestoneData> chests;
    for (const auto& [id, row] : Storage::GetGrid<DailyQuestRewardsGSI>()->Values())
        chests.push_back({.ID = id,
                          .Rewards = WithoutGladiatorSerum(row->GetScaledResources(
                              gyms ? gyms->HighestGymTier() : 0, UserController::UserCohort().OfServer())),
                          .RequiredTreshold = static_cast<std::int32_t>(row->Points)});
    return chests;
}

bool DailyMilestones::IsOpened(const MilestoneData& chest) {
    return UserController::UserBonuses().DailyMilestoneChest().contains(chest.ID);
}

bool DailyMilestones::IsClaimable(const MilestoneData& chest) {
    // Reaching the threshold exactly is enough: 50 points make a chest that requires 50 claimable.
    return !IsOpened(chest) && Points() >= chest.RequiredTreshold;
}

void DailyMilestones::ClaimDailyMilestoneRewards(std::int32_t chest, const Delegate<bool, const ItemIdCounts&>& done) {
    // Shared by two callbacks: the first fills it from the response, the second hands it to the
    // caller. This depends on the answer being handled before the claim is settled.
    const auto bonus = std::make_shared<ItemIdCounts>();
    const auto answered = [bonus](const CollectDailyMilestoneRewardResponse& response) {
        *bonus = CountableItemDTO::ToItemIdCountArray(response.BonusRewards);
    };
    const auto claimed = [done, bonus] {
        NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::UnclaimedDailyObjective);
        done(true, *bonus);
    };
    Ask(Operations::CollectDailyMilestoneRewardOp, {.MilestoneId = static_cast<std::int16_t>(chest)},
        {.answered = {&Process::Get<Midnight>(), answered},
         .settled = {&Process::Get<Midnight>(), claimed},
         .failed = {&Process::Get<Midnight>(), [done](std::int16_t) { done(false, {}); }}});
}

// Getting the object creates it and so starts its subscription. Otherwise a reset before the first
// claim would go unnoticed.
TAKE_PART(InitializeControllers, FeatureStage::Quests, [] { Process::Get<Midnight>(); });

}
