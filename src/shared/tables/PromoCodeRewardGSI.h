#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// The reward of a promo code, starting at a gym tier.
struct PromoCodeRewardGRSI : GridRowStorageItem {
    DESCRIBED(PromoCodeRewardGRSI)

    std::int32_t CodeId = 0;
    std::int16_t GymTier = 0; // the lowest tier for this reward
    ItemIdCounts Reward;

    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;
};

class PromoCodeRewardGSI : public IntStaticGSI<StorageKeyType::PromoCodeRewards, PromoCodeRewardGRSI> {
public:
    // The row for the highest tier up to this one, else for the lowest tier above it; null for an unknown code.
    RowPointer<PromoCodeRewardGRSI> GetByGymTier(std::int32_t codeId, int gymTier) const;
};

}
