#pragma once

#include "client/shop/IIAPService.h"

namespace tolvex {

ENUMERATION(VekPurchaseFailureReason, std::int32_t, Unknown = 0, StoreNotReady = 1, NetworkError = 2,
            ProductUnavailable = 3, ExistingPurchasePending = 4, UserCancelled = 5, PaymentDeclined = 6,
            ProductNotFound = 7, PluginError = 8, ProductAlreadyOwned = 9, ReceiptValidationFailure = 10,
            ConsumptionFailure = 11, PurchasingUnavailable = 12, DuplicateTransaction = 13,
            PurchaseBelongsToAnotherUser = 14, IAPDataDoesNotExist = 15, IAPPurchaseLimit = 16);

// Sends what was paid for, and what costs no money, to the game server, which gives the goods.
class ValidationHandler : public IPurchaseValidationHandler, public Trackable {
public:
    using ResolveIapId = std::optional<std::int32_t> (*)(const Purchase&);
    explicit ValidationHandler(ResolveIapId iapIDResolver) : iapIDResolver(iapIDResolver) {}
    ~ValidationHandler() override { EndLife(); }

    // What the server has given before counts as a success: the player's state is loaded anew then.
    bool ValidatePurchase(const Purchase& purchase, Delegate<const std::string&> onSuccess,
                          Delegate<const std::string&, std::optional<std::int16_t>> onFail) override;
    // Without a store: a gift, or something for credits. `onSuccess` comes when the player's state holds it.
    void ValidateFreeProduct(std::int32_t iapID, const Delegate<>& onSuccess, const Delegate<std::int16_t>& onFail);

    static VekPurchaseFailureReason ReasonOf(std::int16_t errorCode);

private:
    void ReloadPurchases(const Delegate<>& onLoaded, const Delegate<std::int16_t>& onFail);

    ResolveIapId iapIDResolver;
};

}
