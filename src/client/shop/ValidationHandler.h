#pragma once

#include "client/link/FailCallback.h"
#include "client/shop/IIAPService.h"

#include <map>
#include <utility>

namespace tolvex {

ENUMERATION(VekPurchaseFailureReason, std::int32_t, Unknown = 0, StoreNotReady = 1, NetworkError = 2,
            ProductUnavailable = 3, ExistingPurchasePending = 4, UserCancelled = 5, PaymentDeclined = 6,
            ProductNotFound = 7, PluginError = 8, ProductAlreadyOwned = 9, ReceiptValidationFailure = 10,
            ConsumptionFailure = 11, PurchasingUnavailable = 12, DuplicateTransaction = 13,
            PurchaseBelongsToAnotherUser = 14, IAPDataDoesNotExist = 15, IAPPurchaseLimit = 16);

// Sends paid purchases, gifts and purchases for credits to the game server, which delivers the goods.
class ValidationHandler : public IPurchaseValidationHandler, public Trackable {
public:
    using ResolveIapId = std::optional<std::int32_t> (*)(const Purchase&);
    explicit ValidationHandler(ResolveIapId iapIDResolver) : iapIDResolver(iapIDResolver) {}
    ~ValidationHandler() override { EndLife(); }

    // A purchase that was delivered before counts as a success: the player's data is reloaded then.
    bool ValidatePurchase(const Purchase& purchase, Delegate<const std::string&> onSuccess,
                          Delegate<const std::string&, std::optional<std::int16_t>> onFail) override;
    // For gifts and products for credits, without the store. `onSuccess` is called after the player's data was updated.
    void ValidateFreeProduct(std::int32_t iapID, const Delegate<>& onSuccess, const FailCallback& onFail);

    static VekPurchaseFailureReason ReasonOf(std::int16_t errorCode);

private:
    void ReloadPurchases(const Delegate<>& onLoaded, const FailCallback& onFail);

    ResolveIapId iapIDResolver;
    // The transaction ids of purchases without the store, by player and product. If a response is lost, the next try has
    // the same id, so that the player doesn't pay twice.
    std::map<std::pair<std::int64_t, std::int32_t>, std::string> unanswered;
};

}
