#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// What a code pays from a gym tier on.
struct PromoCodeRewardGRSI : GridRowStorageItem {
    DESCRIBED(PromoCodeRewardGRSI)

    std::int32_t CodeId = 0;
    std::int16_t GymTier = 0; // from this one on
    ItemIdCounts Reward;

    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;
};

class PromoCodeRewardGSI : public IntStaticGSI<StorageKeyType::PromoCodeRewards, PromoCodeRewardGRSI> {
public:
    // The code's row for the highest tier up to this one, else for the lowest above it; null for an unknown code.
    RowPointer<PromoCodeRewardGRSI> GetByGymTier(std::int32_t codeId, int gymTier) const;
};

}
