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
    std::string priceString; // as the store writes it
    std::string name;

    std::string ToString() const;

    DESCRIBED(ProductLocalization)
};

// One product as the store knows it. The same id is the same product.
struct TolvexProduct {
    std::string productId; // under which the game asks for it
    std::string storeProductId;
    bool availableToPurchase = false;
    std::optional<ProductLocalization> localization;
    ProductType productType{};

    std::string ToString() const;
    friend bool operator==(const TolvexProduct& a, const TolvexProduct& b) {
        return !a.productId.empty() && a.productId == b.productId;
    }
};

// One that the game expects the store to have.
struct ExpectedProduct {
    std::string productID;
    ProductType productType = ProductType::Consumable;

    friend bool operator==(const ExpectedProduct& a, const ExpectedProduct& b) { return a.productID == b.productID; }
};

struct Purchase {
    TolvexProduct tolvexProduct;
    DateTime purchaseDateUTC;
    std::string receipt; // proves it to the server
    std::string transactionId;
    tolvex::PurchaseStatus purchaseStatus{};
    std::optional<std::int32_t> CapturedIapId; // what the game sold, since several of its products can share one of the store

    // Everything but the transaction id.
    void Update(const Purchase& other);
    // For the log, so without the receipt.
    std::string ToString() const;
    friend bool operator==(const Purchase& a, const Purchase& b) {
        return !a.transactionId.empty() && a.transactionId == b.transactionId;
    }
};

// What the game sold with a store's product, kept on the device for as long as the order may be open.
namespace ProductExtension {

std::string GetIAPIDPrefsKey(const TolvexProduct& product);
void SetIAPID(const TolvexProduct& product, std::int32_t iapID);
std::optional<std::int32_t> GetIAPID(const TolvexProduct& product);
void ClearIAPID(const TolvexProduct& product);

}

namespace IAPHelper {

// The place in a pack's list: VIP points last, credits before them. To sort by.
int IAPCurrencyTypeSorting(const ItemIdCount& item);

}

}
