/*
 * Scales a quest's reward by the player's cohorts, ignoring the gym tier.
 */
#include "shared/tables/IDayQuest.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

ItemIdCounts IDayQuest::GetScaledRewards(int, const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Reward, cohorts);
}

}
