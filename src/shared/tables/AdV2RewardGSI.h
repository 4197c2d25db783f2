#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/VideoAd.h"

namespace tolvex {

// What watching a video gives. The rows of one placement and gym tier are drawn by weight.
struct AdV2RewardGRSI : GridRowStorageItem {
    DESCRIBED(AdV2RewardGRSI)

    VideoAd AdType{};
    std::int16_t GymTier = 0; // 1 also serves the tiers without rows of their own
    double Weight = 0;
    double Enabled = 0;
    ItemIdCounts Rewards;
    std::string RewardString; // a reward that is no item: for SpeedupTraining the time saved
};

class AdV2RewardGSI : public IntStaticGSI<StorageKeyType::AdV2Rewards, AdV2RewardGRSI> {};

}
