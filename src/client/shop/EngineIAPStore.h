#pragma once

#include "client/shop/IIAPService.h"
#include "client/shop/StoreController.h"
#include "client/shop/StoreProducts.h"

#include <map>

namespace tolvex {

// Converts the framework's types to those of the game.
namespace PurchaseEnumConverter {

ProductType GetProductType(StoreProductType type);
StoreProductType GetProductType(ProductType type);
PurchaseFailureReason GetPurchaseFailureReason(StoreFailure reason);

}

// Wraps the platform's purchasing framework, and stores the purchases that it has reported and that aren't confirmed
// yet. The subclasses differ in the receipt for the server.
class EngineIAPStore : public Trackable {
public:
    EngineIAPStore();
    virtual ~EngineIAPStore() = default;

    Event<std::size_t> OnInitialised; // the number of products, each time they are loaded
    Event<const std::string&> OnInitialiseFailed;
    Event<const Purchase&> OnProductPurchased; // purchased or pending; see its status
    Event<const std::optional<TolvexProduct>&, StoreFailure, const std::string&> OnProductPurchaseFailed;
    Event<const Purchase&> OnConfirmPendingPurchaseConfirmed;

    void Initialize(const std::vector<ExpectedProduct>& products);
    void ShutDown() { StoreController::Get().Disconnect(); }
    std::optional<TolvexProduct> GetProduct(const std::string& id) const;
    std::vector<TolvexProduct> AllProducts() const;
    const std::vector<Purchase>& GetPurchases() const { return purchaseCache; }
    void BuyProduct(const std::string& id);
    void ConfirmPurchase(const Purchase& purchase);

protected:
    virtual std::string GetOrderReceipt(const StoreOrder& order, const StoreProduct*) const { return order.receipt; }

private:
    void HandleProductsFetched(const std::vector<StoreProduct>& products);
    void HandlePurchasePending(const StoreOrder& order);
    void HandlePurchaseDeferred(const StoreOrder& order);
    void HandlePurchaseFailed(const FailedStoreOrder& order);
    void HandlePurchaseConfirmed(const StoreOrder& order);

    Purchase OrderToPurchase(const StoreOrder& order, PurchaseStatus status) const;
    void AddOrUpdatePurchaseInCache(const Purchase& purchase);

    std::vector<Purchase> purchaseCache;
    std::map<std::string, StoreOrder> pendingOrdersByTransactionId;
};

// For the App Store, which signs its transactions.
class AppleIAPStore : public EngineIAPStore {
protected:
    std::string GetOrderReceipt(const StoreOrder& order, const StoreProduct* product) const override;
};

class GooglePlayIAPStore : public EngineIAPStore {
protected:
    std::string GetOrderReceipt(const StoreOrder& order, const StoreProduct* product) const override;
};

// For the web platform, which has its own player IDs.
class ZazeIAPStore : public EngineIAPStore {
protected:
    std::string GetOrderReceipt(const StoreOrder& order, const StoreProduct* product) const override;
};

// For developers.
class EditorIAPStore : public EngineIAPStore {
protected:
    std::string GetOrderReceipt(const StoreOrder& order, const StoreProduct* product) const override;
};

}
