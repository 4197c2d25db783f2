#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// What a training costs a fighter from a number of skill points on.
struct TrainingCostGRSI : GridRowStorageItem {
    DESCRIBED(TrainingCostGRSI)

    std::int32_t Skillpoints = 0;
    std::int32_t StaminaCost = 0;
    double TrainingTime = 0; // minutes
};

class TrainingCostGSI : public ShortStaticGSI<StorageKeyType::TrainingCosts, TrainingCostGRSI> {};

}
