#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/VideoAd.h"

namespace tolvex {

// The settings of a rewarded video in the old format.
struct AdGRSI : GridRowStorageItem {
    DESCRIBED(AdGRSI)

    std::string IronSourceId;     // the VideoAd, as a name or a number
    std::int16_t MaxViewings = 0; // -1 for no limit
    ItemIdCounts Rewards;
    bool PerformCustomReward = false;
    std::int16_t GymTier = 0;
    std::int16_t MaxViewingsPerDay = 0; // -1 for no limit

    bool UnlimitedViews() const { return MaxViewings == -1; }
    bool UnlimitedViewsPerDay() const { return MaxViewingsPerDay == -1; }
    VideoAd VideoAdEnum() const;
    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;
};

class AdsGSI : public DynamicGSI<StorageKeyType::Ads, std::int16_t, AdGRSI> {
public:
    // The placement's row for a gym tier, else the one for the lowest tier, else null.
    RowPointer<AdGRSI> GetAdStorageID(VideoAd ad, int gymMaxTier) const;
};

}
