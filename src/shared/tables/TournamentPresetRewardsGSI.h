#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// The reward for a final place in a tournament preset.
struct TournamentPresetRewardsGRSI : GridRowStorageItem {
    DESCRIBED(TournamentPresetRewardsGRSI)

    std::int32_t PresetId = 0;
    std::int32_t Position = 0; // final place
    ItemIdCounts Rewards;

    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;
};

class TournamentPresetRewardsGSI
    : public ShortStaticGSI<StorageKeyType::TournamentPresetRewards, TournamentPresetRewardsGRSI> {};

}
