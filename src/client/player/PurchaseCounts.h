#pragma once

#include "base/core/Event.h"
#include "shared/messages/PurchaseCounts.h"

namespace tolvex {

// Keeps the numbers in UserBonuses up to date, also with purchases on other devices.
class PurchaseCounts {
public:
    static Event<>& OnUpdated();
    static void Update(const PurchaseCountsDTO& changed);
};

}
