#pragma once

#include "base/core/Event.h"
#include "shared/messages/Shop.h"

#include <vector>

namespace tolvex {

// The player's purchases in the store.
class UserPurchases {
public:
    using History = std::vector<PurchaseHistoryDTO>;

    const History& PurchaseHistory() const { return purchaseHistory; }
    void UpdatePurchaseHistory(const RecordList<PurchaseHistoryDTO>& history);
    // Shared by all players, so that subscriptions stay.
    static Event<const History&>& OnHistoryUpdated();

    bool ContainsIap(std::int64_t iapId) const;
    bool HasAnyPurchase() const;

private:
    History purchaseHistory;
};

}
