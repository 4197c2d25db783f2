#pragma once

#include "base/core/Event.h"
#include "client/shop/StoreProducts.h"

#include <optional>
#include <string>
#include <vector>

namespace tolvex {

ENUMERATION(IAPStoreStatus, std::int32_t, Offline = 0, Disabled = 1, Ready = 2, ReadyFree = 3, InitializationError = 4);

ENUMERATION(PurchaseFailureReason, std::int32_t, Unknown = 0, StoreNotReady = 1, NetworkError = 2,
            ProductUnavailable = 3, ExistingPurchasePending = 4, UserCancelled = 5, PaymentDeclined = 6,
            ProductNotFound = 7, PluginError = 8, ProductAlreadyOwned = 9, ReceiptValidationFailure = 10,
            ConsumptionFailure = 11, PurchasingUnavailable = 12, DuplicateTransaction = 13);

// Asks the game server to validate a paid purchase. If it returns true, exactly one of the callbacks follows, with the
// purchase's transaction ID.
class IPurchaseValidationHandler {
public:
    virtual ~IPurchaseValidationHandler() = default;
    virtual bool ValidatePurchase(const Purchase& purchase, Delegate<const std::string&> onSuccess,
                                  Delegate<const std::string&, std::optional<std::int16_t>> onFail) = 0;
};

// The store of this platform. A purchase is complete when the server has delivered the goods and the store knows it.
class IIAPService {
public:
    virtual ~IIAPService() = default;

    Event<> OnStoreReady;
    Event<IAPStoreStatus> OnStoreStatusChange;
    Event<const Purchase&> OnPurchased;
    Event<const std::optional<TolvexProduct>&, PurchaseFailureReason> OnPurchaseFailed;
    Event<const Purchase&> OnPurchaseStatusChanged; // not paid yet

    // Call this before the store starts.
    virtual void SetupStore(const std::vector<ExpectedProduct>& productsData,
                            std::shared_ptr<IPurchaseValidationHandler> handler) = 0;
    virtual bool IsReady() const = 0;
    virtual IAPStoreStatus StoreStatus() const = 0;
    virtual std::optional<PurchaseStatus> GetPurchaseStatus(const TolvexProduct& product) const = 0;
    virtual std::optional<TolvexProduct> GetProduct(const std::string& commonProductId) const = 0;
    virtual void BuyProduct(const std::string& commonProductId) = 0;
    // Paid purchases wait until the game can identify their products.
    virtual void StartPurchaseQueue() = 0;
};

}
