#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/VideoAd.h"

namespace tolvex {

// How often a rewarded video can be watched. -1 means no limit.
struct AdV2GRSI : GridRowStorageItem {
    DESCRIBED(AdV2GRSI)

    std::int16_t MaxViewings = 0;
    std::int16_t MaxViewingsPerDay = 0;
    bool PerformCustomReward = false; // the feature that shows the video gives the reward

    bool UnlimitedViews() const { return MaxViewings == -1; }
    bool UnlimitedViewsPerDay() const { return MaxViewingsPerDay == -1; }
};

class AdV2GSI : public EnumKeyGSI<StorageKeyType::AdsV2, VideoAd, AdV2GRSI> {};

}
