#pragma once

#include "base/core/DateTime.h"
#include "base/core/Decimal.h"
#include "base/core/Describe.h"
#include "base/core/Enumeration.h"
#include "shared/data/ItemIdCount.h"

#include <optional>
#include <string>

namespace tolvex {

ENUMERATION(ProductType, std::int32_t, Consumable = 0, NonConsumable = 1, Subscription = 2);
ENUMERATION(PurchaseStatus, std::int32_t, PurchasePending = 0, Deferred = 1, Paid = 2);

struct ProductLocalization {
    std::string description;
    std::string isoCurrencyCode;
    Decimal price;
    std::string priceString; // formatted by the store
    std::string name;

    std::string ToString() const;

    DESCRIBED(ProductLocalization)
};

// A product in the store. Products with the same ID are equal.
struct TolvexProduct {
    std::string productId; // the game's ID for it
    std::string storeProductId;
    bool availableToPurchase = false;
    std::optional<ProductLocalization> localization;
    ProductType productType{};

    std::string ToString() const;
    friend bool operator==(const TolvexProduct& a, const TolvexProduct& b) {
        return !a.productId.empty() && a.productId == b.productId;
    }
};

// A product that the game expects in the store.
struct ExpectedProduct {
    std::string productID;
    ProductType productType = ProductType::Consumable;

    friend bool operator==(const ExpectedProduct& a, const ExpectedProduct& b) { return a.productID == b.productID; }
};

struct Purchase {
    TolvexProduct tolvexProduct;
    DateTime purchaseDateUTC;
    std::string receipt; // proof of purchase for the server
    std::string transactionId;
    tolvex::PurchaseStatus purchaseStatus{};
    std::optional<std::int32_t> CapturedIapId; // the sold product of the game: several of them can share one store
                                               // product

    // Copies everything except the transaction ID.
    void Update(const Purchase& other);
    // For the log, so it leaves out the receipt.
    std::string ToString() const;
    friend bool operator==(const Purchase& a, const Purchase& b) {
        return !a.transactionId.empty() && a.transactionId == b.transactionId;
    }
};

// Saves on the device which of the game's products was sold with a store product, for as long as the order may be open.
namespace ProductExtension {

std::string GetIAPIDPrefsKey(const TolvexProduct& product);
void SetIAPID(const TolvexProduct& product, std::int32_t iapID);
std::optional<std::int32_t> GetIAPID(const TolvexProduct& product);
void ClearIAPID(const TolvexProduct& product);

}

namespace IAPHelper {

// Sort key for a pack's contents: VIP points last, credits before them.
int IAPCurrencyTypeSorting(const ItemIdCount& item);

}

}
