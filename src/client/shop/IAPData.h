#pragma once

#include "base/core/Event.h"
#include "client/shop/StoreProducts.h"
#include "shared/tables/IapGSI.h"

#include <memory>

namespace tolvex {

ENUMERATION(PurchaseState, std::int32_t, Available = 0, Pending = 1, Processing = 2, Deffered = 3, Purchased = 4,
            Unavailable = 5);
ENUMERATION(PurchaseLocation, std::int32_t, Undefined = 0, Popup = 1, InStore = 2, FeatureScreen = 3);
// How the player got to the purchase.
ENUMERATION(ReferrerPurchasePlacement, std::int32_t, Undefined = 0, InStoreTap = 1, SpecialDealTimer = 2,
            FighterLevelUp = 3, StarterPack = 4, RemoveAdsPopup = 5, OTPPackPopup = 6, DealsPackPopup = 7,
            SeasonalFightPass = 8);

// A product of the shop: its table row, the store's data, and how often the player can still buy it.
class IAPData : public Trackable {
public:
    explicit IAPData(std::int32_t id);
    ~IAPData() { EndLife(); }

    const std::int32_t ID;
    PurchaseState CurrentPurchaseState = PurchaseState::Unavailable;
    std::int32_t CountRemaining = 0;
    DateTime NextReset; // when the purchase limit resets
    tolvex::PurchaseLocation LastPurchaseLocation{};
    ReferrerPurchasePlacement LastPurchasePlacement{};

    Event<IAPData&> OnUpdate; // any change of this product

    const IapGRSI& Row() const { return *row; }
    IapType Type() const { return row->Type; }
    std::string StoreProductID() const; // the ID used by the store
    std::string Name() const { return row->Name(); }
    std::string Description() const { return row->Description(); }
    ItemIdCounts ContainedCurrencies() const;
    const std::vector<std::int32_t>& ContainedAssets() const { return row->AssetContents; }
    // The contents that the player can only use after a later chapter, and its number. Empty if there are none.
    std::string WhenUseful() const;
    bool ContainsAssetsOnPurchase() const { return !row->AssetContents.empty(); }
    std::int32_t CountOf(CurrencyType currency) const;
    // The sprite name of one of its pictures; the last one if there are fewer.
    std::string GetIAPGraphic(std::size_t index) const;
    std::string FirstBackgroundImage() const { return GetIAPGraphic(0); }

    bool IsFree() const { return row->IsFree(); }
    bool PurchasableWithGameCurrency() const { return row->PriceCredits > 0; }
    bool CanGetWithNoCash() const { return !row->CostsMoney(); }
    ItemIdCount InGameCurrencyPrice() const { return {CurrencyType::Credits, row->PriceCredits}; }
    // The store's price, or a text if there is none.
    std::string PriceDisplay() const;

    std::int32_t PurchaseLimit() const { return row->AllowedPurchaseCount; }
    std::int32_t BoughtAmount() const { return PurchaseLimit() - CountRemaining; }
    bool AnyPurchasesRemaining() const { return CountRemaining > 0; }
    // On sale, and without clothes that the player already owns.
    bool IsOngoing() const;
    bool CanBePurchased() const;
    // The purchase is running, or waits for somebody's approval.
    bool IsOnItsWay() const;
    // Gifts become available some days after the onboarding. nullopt before its end.
    std::optional<DateTime> WhenReadyToBuy() const;
    bool ReadyToBuy() const;
    // The temporary deal that offers this product; 0 for none.
    std::int32_t GetTempDealID() const;

    void UpdateWithProductData();
    void UpdateWithStorageChanges();
    void UpdatePurchaseData(std::int32_t countRemaining, DateTime nextReset);
    void UpdatePurchaseStatus(PurchaseState state);
    void UpdatePurchaseStatus(PurchaseStatus status);

    std::string ToString() const;

private:
    std::optional<TolvexProduct> StoreProduct() const;

    RowPointer<IapGRSI> row;
};

using IAPPointer = std::shared_ptr<IAPData>;

// The products that the store should have. A fixed list, because the store is asked before the table is loaded.
namespace IAPStoreProducts {

std::vector<ExpectedProduct> GetStoreExpectedProducts();
// The store's ID for a product of the table.
std::string StoreIdOf(const std::string& productId);

}

}
