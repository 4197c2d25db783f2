#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// A purchase with a daily reward.
struct SubscriptionGRSI : GridRowStorageItem {
    DESCRIBED(SubscriptionGRSI)

    std::int32_t IapId = 0;    // the product
    std::int32_t Duration = 0; // days
    ItemIdCounts DailyReward;
};

class SubscriptionGSI : public IntStaticGSI<StorageKeyType::Subscription, SubscriptionGRSI> {};

}
