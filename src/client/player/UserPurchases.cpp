/*
 * Keeps copies of the server's purchase records and answers questions about them. Each update
 * replaces the whole history and then notifies the subscribers.
 */
#include "client/player/UserPurchases.h"

#include "base/core/Process.h"
#include "shared/data/Storage.h"
#include "shared/tables/IapGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

// A type of its own, since Process::Get finds the shared object by type.
struct Subscribers {
    Event<const UserPurchases::History&> onHistoryUpdated;
};

// A product that is missing in the table counts as paid.
bool IsFree(const PurchaseHistoryDTO& purchase) {
    const auto product = Storage::GetGrid<IapGSI>()->Get(static_cast<std::int32_t>(purchase.IapId));
    return product && product->ReferencePriceUSD == Decimal();
}

}

void UserPurchases::UpdatePurchaseHistory(const RecordList<PurchaseHistoryDTO>& history) {
    purchaseHistory.clear();
    for (const auto& purchase : history)
        purchaseHistory.push_back(*purchase);
    // Raised after the refill; subscribers get a reference to the member, which the next update
    // overwrites.
    OnHistoryUpdated()(purchaseHistory);
}

Event<const UserPurchases::History&>& UserPurchases::OnHistoryUpdated() {
    return Process::Get<Subscribers>().onHistoryUpdated;
}

bool UserPurchases::ContainsIap(std::int64_t iapId) const {
    return std::ranges::find(purchaseHistory, iapId, &PurchaseHistoryDTO::IapId) != purchaseHistory.end();
}

bool UserPurchases::HasAnyPurchase() const {
    // An empty history gives false, because all_of holds for an empty range.
    return !std::ranges::all_of(purchaseHistory, IsFree);
}

}
