/*
 * Turns chest rows and campaign milestone rows into one common form. Both scale the rewards with
 * the user cohort at the moment of the call, and the result keeps those amounts.
 */
#include "client/player/MilestoneData.h"

#include "client/player/UserCohort.h"
#include "client/player/UserController.h"

namespace tolvex {

MilestoneData MilestoneData::Of(ChestType type, const ChestGRSI& chest) {
    std::int32_t threshold = 0;
    // Counts of different items are simply added: 10 of one and 5 of another give 15, and no
    // requirements give 0.
    for (const ItemIdCount& required : chest.RequiredItemIdCount)
        threshold += required.Count;
    return {static_cast<std::int32_t>(type), chest.GetScaledRewards(UserController::UserCohort().OfServer()), threshold,
            chest.RewardCustomizationItems};
}

MilestoneData MilestoneData::Of(std::int16_t key, const CampaignMilestoneRewardsGRSI& milestone) {
    return {key, milestone.GetScaledRewards(UserController::UserCohort().OfServer()), milestone.Requirement,
            milestone.RewardCustomizationItems};
}

}
