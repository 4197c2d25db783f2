/*
 * Turns store products and purchases into text for the log, and remembers which of the game's
 * products a purchase was meant for. That memory is one number in the player preferences, under a
 * key built from the product's ID. Setting, reading and clearing it go through the same key
 * builder, so they agree on the place.
 */
#include "client/shop/StoreProducts.h"

#include "base/core/Format.h"
#include "base/core/Json.h"
#include "client/foundation/PlayerPrefs.h"

namespace tolvex {

DESCRIBE(ProductLocalization) {
    FIELDS(description, isoCurrencyCode, price, priceString, name);
}

std::string ProductLocalization::ToString() const {
    return Format("<ProductName>: {0} <Description>: {1} <Price>: {2} <CurrencyCode>: {3} <PriceString>: {4}", name,
                  description, price, isoCurrencyCode, priceString);
}

std::string TolvexProduct::ToString() const {
    Json json(Json::Object{{"productId", productId},
                           {"storeProductId", storeProductId},
                           {"availableToPurchase", availableToPurchase},
                           {"productType", Enumeration::Name(productType)}});
    // A product without localization simply has no such entry in the text.
    if (localization) json.Set("localization", ToJson(*localization));
    return json.Dump();
}

void Purchase::Update(const Purchase& other) {
    // The assignment below overwrites every field, so the own ID is set aside first and put back
    // after it. Purchases are compared by this ID: "A" pending, updated from "B" paid, becomes "A"
    // paid and still equals the old "A".
    std::string own = std::move(transactionId);
    *this = other;
    transactionId = std::move(own);
}

std::string Purchase::ToString() const {
    Json json(Json::Object{{"transactionId", transactionId},
                           {"productId", tolvexProduct.productId},
                           {"purchaseDateUTC", purchaseDateUTC.ToText()},
                           {"purchaseStatus", Enumeration::Name(purchaseStatus)}});
    if (CapturedIapId) json.Set("CapturedIapId", *CapturedIapId);
    return json.Dump();
}

// Gives "PendingProduct_gold" for the product "gold". Without an ID the key is empty, and callers
// must check for that, or all such products would share one entry.
std::string ProductExtension::GetIAPIDPrefsKey(const TolvexProduct& product) {
    return product.productId.empty() ? "" : "PendingProduct_" + product.productId;
}

void ProductExtension::SetIAPID(const TolvexProduct& product, std::int32_t iapID) {
    if (const std::string key = GetIAPIDPrefsKey(product); !key.empty()) IntPlayerPrefs(key).SetValue(iapID);
}

std::optional<std::int32_t> ProductExtension::GetIAPID(const TolvexProduct& product) {
    const IntPlayerPrefs kept(GetIAPIDPrefsKey(product));
    // The ID is tested first, so the preferences aren't asked about an empty key.
    return !product.productId.empty() && kept.Exists() ? std::optional(kept.GetValue()) : std::nullopt;
}

void ProductExtension::ClearIAPID(const TolvexProduct& product) {
    if (const std::string key = GetIAPIDPrefsKey(product); !key.empty()) IntPlayerPrefs(key).Remove();
}

int IAPHelper::IAPCurrencyTypeSorting(const ItemIdCount& item) {
    return item.CurrencyType() == CurrencyType::VipPoints ? 2 : item.CurrencyType() == CurrencyType::Credits ? 1 : 0;
}

}
