#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/CurrencyScalingCohorts.h"

namespace tolvex {

// The plan of currency scaling that a cohort selects.
struct CohortScalingMapGRSI : GridRowStorageItem {
    DESCRIBED(CohortScalingMapGRSI)

    CurrencyScalingCohorts CurrencyScalingPlan{};
    std::string Cohort;
};

class CohortScalingMapGSI : public IntStaticGSI<StorageKeyType::CohortScalingMap, CohortScalingMapGRSI> {};

}
