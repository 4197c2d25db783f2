#pragma once

#include "client/foundation/CountDownTimer.h"
#include "client/shop/IAPData.h"
#include "client/shop/IIAPService.h"
#include "client/shop/ValidationHandler.h"

#include <vector>

namespace tolvex {

// All that the shop sells, and the way to buy it: whatever costs money at the store of the platform, gifts and what costs
// credits at the game server. It changes nothing of the player itself; the server's answers do.
class IAPController : public Trackable {
public:
    static constexpr std::int32_t AdsRemoveIAPID = 3000;

    static IAPController& Get();

    Event<> OnStoreReady;
    Event<IAPStoreStatus> OnStoreStatusChange;
    Event<const IAPPointer&> OnPurchaseStatusChanged;
    Event<const IAPPointer&> OnPurchased;
    Event<const IAPPointer&, VekPurchaseFailureReason> OnPurchaseFailed; // null for what nobody here knows

    // Once, before anybody logs in.
    void Initialize();
    bool IsStoreReady() const;

    static bool HasUserPurchasedRemoveAds();
    static bool IsRemovedAdsPackageUnlocked();

    IAPPointer GetIAPById(std::int32_t id) const;
    IAPPointer GetIAPByProduct(const TolvexProduct& product) const;
    IAPPointer GetIAPByPurchase(const Purchase& purchase) const;
    using List = std::vector<IAPPointer>;
    const List& All() const { return allIAPs; }
    List GetAllIAPs(IapType type) const;
    List GetAvailableToShowIAPs(IapType type) const;
    List GetAvailableToPurchaseIAPs(IapType type) const;
    bool HasAvailablePurchaseIAPS(IapType type) const { return !GetAvailableToPurchaseIAPs(type).empty(); }

    // True when a purchase has begun; else the player hears why not.
    bool BuyProduct(const IAPPointer& iapProduct, PurchaseLocation purchaseLocation,
                    ReferrerPurchasePlacement referrerLocation);
    // The player has seen a deal that ends.
    void NotifyTempIapOffer(std::int32_t tempDealID);

private:
    void SetupIAPProducts();
    void AnnounceReady();
    void UpdateUserProducts();
    void CheckExpectedProducts();
    void BuyFromServer(const IAPPointer& iapProduct);
    bool BuyFromStore(const IAPPointer& iapProduct);
    void Refuse(const IAPPointer& iapProduct, VekPurchaseFailureReason reason, const std::string& why);
    void HandleBought(const IAPPointer& iapProduct);

    void HandleCohorts();
    void HandleStoreStatus(IAPStoreStatus status);
    void HandleProductPurchased(const Purchase& purchase);
    void HandleProductPurchaseFailed(const std::optional<TolvexProduct>& product, PurchaseFailureReason reason);
    void HandlePurchaseStatus(const Purchase& purchase);

    List allIAPs;
    std::shared_ptr<ValidationHandler> validationHandler;
    CountDownTimer timer; // until something can be bought anew
    bool isInitialized = false;
};

}
