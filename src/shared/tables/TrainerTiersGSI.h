#pragma once

#include "base/core/OrderedMap.h"
#include "shared/data/GridKinds.h"

namespace tolvex {

// What trainers of a tier add to a training.
struct TrainerTierGRSI : GridRowStorageItem {
    DESCRIBED(TrainerTierGRSI)

    std::int16_t Tier = 0;
    std::int16_t GymTier = 0;
    OrderedMap<std::int16_t, std::int32_t> SkillBonus; // from so many skill points on, so many more each time
};

class TrainerTiersGSI : public ByteStaticGSI<StorageKeyType::TrainerTiers, TrainerTierGRSI> {};

}
