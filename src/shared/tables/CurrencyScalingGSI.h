#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// How each plan scales the amounts of one currency.
struct CurrencyScalingGRSI : GridRowStorageItem {
    DESCRIBED(CurrencyScalingGRSI)

    std::int16_t CurrencyId = 0;
    bool Starting = false; // for what new players start with, else for rewards
    float Default = 0;
    float A = 0;
    float B = 0;
    float C = 0;
    float D = 0;
};

class CurrencyScalingGSI : public IntStaticGSI<StorageKeyType::CurrencyScaling, CurrencyScalingGRSI> {};

}
