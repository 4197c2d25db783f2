/*
 * Scales milestone rewards for cohorts and lets a cohort override replace them.
 */
#include "shared/tables/ArenaEloMilestoneRewardsGSI.h"

#include "shared/rules/RewardHelper.h"
#include "shared/tables/CohortOverrideGSI.h"

namespace tolvex {

DESCRIBE(ArenaEloMilestoneRewardsGRSI) {
    MEMBER(0, Requirement);
    MEMBER(1, Reward);
}
GRID(ArenaEloMilestoneRewardsGSI);

ItemIdCounts ArenaEloMilestoneRewardsGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Reward, cohorts);
}

void ArenaEloMilestoneRewardsGRSI::Override(const CohortOverrideGRSI& change) {
    // The new list replaces the old one as a whole. Other properties, such as Requirement, are
    // ignored.
    if (change.Property == "Reward") Reward = change.CountableItems;
}

}
