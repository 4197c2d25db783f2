/*
 * Chooses a promo code's reward row by gym tier and scales its reward for cohorts.
 */
#include "shared/tables/PromoCodeRewardGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(PromoCodeRewardGRSI) {
    MEMBER(0, CodeId);
    MEMBER(1, GymTier);
    MEMBER(2, Reward);
}
GRID(PromoCodeRewardGSI);

ItemIdCounts PromoCodeRewardGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Reward, cohorts);
}

// With rows for tiers 2, 5 and 8, gym tier 6 gets the row for 5 and gym tier 1 the one for 2.
RowPointer<PromoCodeRewardGRSI> PromoCodeRewardGSI::GetByGymTier(std::int32_t codeId, int gymTier) const {
    RowPointer<PromoCodeRewardGRSI> reached;
    RowPointer<PromoCodeRewardGRSI> lowest;
    for (const auto& [key, row] : Values()) {
        if (row->CodeId != codeId) continue;
        // The strict comparison keeps the first of two rows with the same tier.
        if (row->GymTier <= gymTier && (!reached || row->GymTier > reached->GymTier)) reached = row;
        if (!lowest || row->GymTier < lowest->GymTier) lowest = row;
    }
    return reached ? reached : lowest;
}

}
