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
};

class PromoCodeRewardGSI : public IntStaticGSI<StorageKeyType::PromoCodeRewards, PromoCodeRewardGRSI> {};

}
