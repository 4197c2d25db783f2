/*
 * Declares rows that pair a cohort with a scaling plan. The cohort is an ordinary column and not
 * the key, so finding its plan means searching the rows.
 */
#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/CurrencyScalingCohorts.h"

namespace tolvex {

// The currency scaling plan of a cohort.
struct CohortScalingMapGRSI : GridRowStorageItem {
    DESCRIBED(CohortScalingMapGRSI)

    CurrencyScalingCohorts CurrencyScalingPlan{};
    std::string Cohort;
};

class CohortScalingMapGSI : public IntStaticGSI<StorageKeyType::CohortScalingMap, CohortScalingMapGRSI> {};

}
