/*
 * Finds the row of a video placement for a gym tier and scales its rewards for the given cohorts.
 */
#include "shared/tables/AdsGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(AdGRSI) {
    MEMBER(0, IronSourceId);
    MEMBER(1, MaxViewings);
    MEMBER(2, Rewards);
    MEMBER(3, PerformCustomReward);
    MEMBER(4, GymTier);
    MEMBER(5, MaxViewingsPerDay);
}
GRID(AdsGSI);

VideoAd AdGRSI::VideoAdEnum() const {
    // Text that matches no VideoAd becomes Unknown instead of an error.
    return Enumeration::Parse<VideoAd>(IronSourceId).value_or(VideoAd::Unknown);
}

ItemIdCounts AdGRSI::GetScaledRewards(const Cohorts& cohorts) const {
    return RewardHelper::GetScaledCurrency(Rewards, cohorts);
}

RowPointer<AdGRSI> AdsGSI::GetAdStorageID(VideoAd ad, int gymMaxTier) const {
    RowPointer<AdGRSI> lowest;
    for (const auto& [key, row] : Values()) {
        if (row->VideoAdEnum() != ad) continue;
        if (row->GymTier == gymMaxTier) return row;
        // Remembered in case no exact match follows: with the tiers 3, 1 and 2 and a request for
        // 5, tier 1 is returned.
        if (!lowest || row->GymTier < lowest->GymTier) lowest = row;
    }
    return lowest;
}

}
