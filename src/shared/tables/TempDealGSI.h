#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/TempDealTriggerEvent.h"

namespace tolvex {

// An offer that may appear after an event.
struct TempDealGRSI : GridRowStorageItem {
    DESCRIBED(TempDealGRSI)

    std::int32_t SpecialDealId = 0; // the product
    float Probability = 0;
    std::int32_t ExpireMinutes = 0;
    TempDealTriggerEvent TriggerEvent{};
    std::int32_t Interval = 0;
    std::int32_t MinTimeSinceLastReward = 0;
    std::vector<std::int32_t> IapIds; // products
};

class TempDealGSI : public IntStaticGSI<StorageKeyType::TempDeals, TempDealGRSI> {};

}
