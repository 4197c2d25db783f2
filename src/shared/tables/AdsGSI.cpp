#include "shared/tables/AdsGSI.h"

#include "shared/rules/RewardHelper.h"

namespace tolvex {

DESCRIBE(AdGRSI) {
    d.Member(0, "IronSourceId", &AdGRSI::IronSourceId)
        .Member(1, "MaxViewings", &AdGRSI::MaxViewings)
        .Member(2, "Rewards", &AdGRSI::Rewards)
        .Member(3, "PerformCustomReward", &AdGRSI::PerformCustomReward)
        .Member(4, "GymTier", &AdGRSI::GymTier)
        .Member(5, "MaxViewingsPerDay", &AdGRSI::MaxViewingsPerDay);
}
GRID(AdsGSI);

VideoAd AdGRSI::VideoAdEnum() const {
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
        if (!lowest || row->GymTier < lowest->GymTier) lowest = row;
    }
    return lowest;
}

}
