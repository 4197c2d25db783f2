#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// A rewarded video as the first version of the game placed it.
struct AdGRSI : GridRowStorageItem {
    DESCRIBED(AdGRSI)

    std::string IronSourceId;     // the VideoAd, by name or number
    std::int16_t MaxViewings = 0; // -1 for any number
    ItemIdCounts Rewards;
    bool PerformCustomReward = false;
    std::int16_t GymTier = 0;
    std::int16_t MaxViewingsPerDay = 0; // -1 for any number
};

class AdsGSI : public DynamicGSI<StorageKeyType::Ads, std::int16_t, AdGRSI> {};

}
