#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// The price of the first, second, ... stamina refill of a day.
struct StaminaPurchaseCostGRSI : GridRowStorageItem {
    DESCRIBED(StaminaPurchaseCostGRSI)

    std::int16_t PurchaseNumber = 0;
    std::int16_t Credits = 0; // the price
    std::int16_t Stamina = 0;
};

class StaminaPurchaseCostGSI : public ByteStaticGSI<StorageKeyType::StaminaPurchaseCosts, StaminaPurchaseCostGRSI> {};

}
