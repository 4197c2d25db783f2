#pragma once

#include "base/core/OrderedMap.h"
#include "shared/data/GridKinds.h"

namespace tolvex {

// The bonus of a trainer tier for trainings.
struct TrainerTierGRSI : GridRowStorageItem {
    DESCRIBED(TrainerTierGRSI)

    std::int16_t Tier = 0;
    std::int16_t GymTier = 0;
    OrderedMap<std::int16_t, std::int32_t> SkillBonus; // key: required skill points, value: extra points per training
};

class TrainerTiersGSI : public ByteStaticGSI<StorageKeyType::TrainerTiers, TrainerTierGRSI> {};

}
