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

    // For the cohorts that the row's table was asked for.
    ItemIdCounts GetScaledRewards() const;
};

class AdV2RewardGSI : public IntStaticGSI<StorageKeyType::AdV2Rewards, AdV2RewardGRSI> {
public:
    // All three throw when the placement has no rows. This one draws by weight.
    RowPointer<AdV2RewardGRSI> GetGymTierReward(VideoAd ad, int gymTier) const;
    ItemIdCounts GetWeightedReward(VideoAd ad, int gymTier) const;
    // The largest that may come out.
    ItemIdCounts GetMaxReward(VideoAd ad, int gymTier) const;

private:
    std::vector<RowPointer<AdV2RewardGRSI>> Candidates(VideoAd ad, int gymTier) const;
};

}
