#pragma once

#include "client/foundation/CountDownTimer.h"
#include "client/shop/IAPData.h"
#include "client/shop/IIAPService.h"
#include "client/shop/ValidationHandler.h"

#include <vector>

namespace tolvex {

// Everything that the shop sells. Products with a price in money are bought at the platform's store; gifts and products
// for credits come from the game server. The player's data changes only through the server's responses.
class IAPController : public Trackable {
public:
    static constexpr std::int32_t AdsRemoveIAPID = 3000;

    static IAPController& Get();

    Event<> OnStoreReady;
    Event<IAPStoreStatus> OnStoreStatusChange;
    Event<const IAPPointer&> OnPurchaseStatusChanged;
    Event<const IAPPointer&> OnPurchased;
    Event<const IAPPointer&, VekPurchaseFailureReason> OnPurchaseFailed; // null for an unknown product

    // Call this once, before the first login.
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

    // True when the purchase has begun; otherwise the player sees the reason.
    bool BuyProduct(const IAPPointer& iapProduct, PurchaseLocation purchaseLocation,
                    ReferrerPurchasePlacement referrerLocation);
    // Reports that the player has seen a temporary deal.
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
    CountDownTimer timer; // until the next purchase limit resets
    bool isInitialized = false;
};

}
