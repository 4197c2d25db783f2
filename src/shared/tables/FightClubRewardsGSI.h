/*
 * Declares the fight club rewards, stored by fighter level and position.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

struct FightClubRewardsGRSI : GridRowStorageItem {
    DESCRIBED(FightClubRewardsGRSI)

    std::int32_t FighterLevel = 0;
    std::int32_t Position = 0;
    /* Unscaled amounts; GetScaledRewards computes from them at each call and leaves them
       unchanged. */
    ItemIdCounts Rewards;

    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;
};

class FightClubRewardsGSI : public ShortStaticGSI<StorageKeyType::FightClubRewards, FightClubRewardsGRSI> {};

}
