#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/CurrencyType.h"
#include "shared/enums/PurchasePathNodeType.h"

namespace tolvex {

// A step of a purchase path: free, for watching a video, or to buy.
struct PurchasePathNodeGRSI : GridRowStorageItem {
    DESCRIBED(PurchasePathNodeGRSI)

    std::string IapProductID;
    std::int32_t Index = 0; // position in the path
    PurchasePathNodeType Type{};
    std::int32_t RewardsType = 0; // a currency
    float RewardsPercentage = 0;  // of the whole path's reward

    // None for an unknown currency.
    CurrencyType RewardsCurrency() const;
};

class PurchasePathNodeGSI : public IntStaticGSI<StorageKeyType::PurchasePaths, PurchasePathNodeGRSI> {};

}
