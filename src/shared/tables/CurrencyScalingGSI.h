#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/CurrencyScalingCohorts.h"

#include <map>

namespace tolvex {

// How each plan scales the amounts of one currency.
struct CurrencyScalingGRSI : GridRowStorageItem {
    DESCRIBED(CurrencyScalingGRSI)

    std::int16_t CurrencyId = 0;
    bool Starting = false; // for the initial amounts of new players, otherwise for rewards
    float Default = 0;
    float A = 0;
    float B = 0;
    float C = 0;
    float D = 0;

    void Override(const CohortOverrideGRSI& change);
};

class CurrencyScalingGSI : public IntStaticGSI<StorageKeyType::CurrencyScaling, CurrencyScalingGRSI> {
public:
    // The factors of a plan by currency; missing ones count as 1.
    std::map<std::int16_t, float> GetCurrencyScaling(CurrencyScalingCohorts plan, bool starting) const;
};

}
