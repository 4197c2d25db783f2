#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/CurrencyType.h"
#include "shared/enums/PurchasePathNodeType.h"

namespace tolvex {

// A step of a path that is taken for free, by watching a video or by buying.
struct PurchasePathNodeGRSI : GridRowStorageItem {
    DESCRIBED(PurchasePathNodeGRSI)

    std::string IapProductID;
    std::int32_t Index = 0; // the place in its path
    PurchasePathNodeType Type{};
    std::int32_t RewardsType = 0; // a currency
    float RewardsPercentage = 0;  // of the whole path's reward

    // None for a number that no currency has.
    CurrencyType RewardsCurrency() const;
};

class PurchasePathNodeGSI : public IntStaticGSI<StorageKeyType::PurchasePaths, PurchasePathNodeGRSI> {};

}
