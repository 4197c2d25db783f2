#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/VideoAd.h"

namespace tolvex {

// The reward for watching a video. One row of the placement and gym tier is chosen at random, by weight.
struct AdV2RewardGRSI : GridRowStorageItem {
    DESCRIBED(AdV2RewardGRSI)

    VideoAd AdType{};
    std::int16_t GymTier = 0; // tiers without their own rows use those of tier 1
    double Weight = 0;
    double Enabled = 0;
    ItemIdCounts Rewards;
    std::string RewardString; // a reward that is not an item: for SpeedupTraining, the time saved

    // Uses the cohorts for which the table was requested.
    ItemIdCounts GetScaledRewards() const;
};

class AdV2RewardGSI : public IntStaticGSI<StorageKeyType::AdV2Rewards, AdV2RewardGRSI> {
public:
    // All three throw when the placement has no rows. This one chooses at random, by weight.
    RowPointer<AdV2RewardGRSI> GetGymTierReward(VideoAd ad, int gymTier) const;
    ItemIdCounts GetWeightedReward(VideoAd ad, int gymTier) const;
    // The largest possible reward.
    ItemIdCounts GetMaxReward(VideoAd ad, int gymTier) const;

private:
    std::vector<RowPointer<AdV2RewardGRSI>> Candidates(VideoAd ad, int gymTier) const;
};

}
