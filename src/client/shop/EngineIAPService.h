/*
 * Declares the purchase service that sits between the game and one platform store. It owns the
 * store and the validation queue, and keeps a status that the store's events change. Callers use
 * the IIAPService methods, while Enable and Disable switch the store on and off.
 */
#pragma once

#include "client/foundation/Service.h"
#include "client/shop/EngineIAPStore.h"
#include "client/shop/QueueHandler.h"

namespace tolvex {

class EngineIAPService : public IIAPService, public IServiceBase, public IServiceScope, public Trackable {
public:
    ~EngineIAPService() override { EndLife(); }

    void SetupStore(const std::vector<ExpectedProduct>& productsData,
                    std::shared_ptr<IPurchaseValidationHandler> handler) override;
    bool IsReady() const override;
    IAPStoreStatus StoreStatus() const override { return storeStatus; }
    std::optional<PurchaseStatus> GetPurchaseStatus(const TolvexProduct& product) const override;
    std::optional<TolvexProduct> GetProduct(const std::string& commonProductId) const override;
    void BuyProduct(const std::string& commonProductId) override;
    void StartPurchaseQueue() override;

    void Initialise() override;
    void Enable() override { StartStore(); }
    // The store stays off until it is enabled again or a player logs in.
    void Disable() override;

    // For testers: all unfinished purchases, and a way to confirm a delivered one.
    const std::vector<Purchase>& GetPurchases() const { return engineIAPStore->GetPurchases(); }
    // Goes straight to the store and bypasses the validation queue.
    void ConfirmPurchase(const Purchase& purchase) { engineIAPStore->ConfirmPurchase(purchase); }

private:
    void StartStore();
    void SetStatus(IAPStoreStatus status);
    void HandleInitialised(std::size_t productCount);
    void HandleProductPurchased(const Purchase& purchase);
    void HandleProductPurchaseFailed(const std::optional<TolvexProduct>& product, StoreFailure reason,
                                     const std::string& message);
    void HandlePurchaseConsumed(const Purchase& purchase);
    void HandleValidationFailed(const Purchase& purchase, std::optional<std::int16_t> errorCode);

    IAPStoreStatus storeStatus = IAPStoreStatus::Offline;
    // Null until Initialise has chosen the class for the platform.
    std::unique_ptr<EngineIAPStore> engineIAPStore;
    // Null until SetupStore. StartStore refuses to run without it, because paid purchases would
    // have nowhere to go.
    std::unique_ptr<QueueHandler> iapQueueHandler;
    // Kept so that the store can be started again after Disable without another SetupStore.
    std::vector<ExpectedProduct> expectedProducts;
};

}
