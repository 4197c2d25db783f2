/*
 * Translates between the shared StoreController and the game's own product and purchase types.
 * Events of the controller become Purchase objects, which are cached and passed on through this
 * class's events. A paid order is also kept by its transaction ID, because ConfirmPurchase needs
 * the original order to close it. When the controller reports the confirmation, both the order and
 * the cached purchase are removed.
 */
#include "client/shop/EngineIAPStore.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "client/player/CohortsABTestingController.h"

#include <algorithm>

namespace tolvex {

namespace {

// Description and name are left empty, so text for the shop has to come from elsewhere. The price
// and its text are the store's own.
TolvexProduct ProductToTolvexProduct(const StoreProduct& product) {
    return {.productId = product.definition.id,
            .storeProductId = product.storeSpecificId,
            .availableToPurchase = product.availableToPurchase,
            .localization = ProductLocalization{.description = {},
                                                .isoCurrencyCode = product.metadata.Currency,
                                                .price = product.metadata.Price,
                                                .priceString = product.metadata.PriceText(),
                                                .name = {}},
            .productType = PurchaseEnumConverter::GetProductType(product.definition.type)};
}

}

ProductType PurchaseEnumConverter::GetProductType(StoreProductType type) {
    if (type == StoreProductType::Subscription) return ProductType::Subscription;
    // Types other than Subscription and NonConsumable become Consumable, in both directions.
    return type == StoreProductType::NonConsumable ? ProductType::NonConsumable : ProductType::Consumable;
}

StoreProductType PurchaseEnumConverter::GetProductType(ProductType type) {
    if (type == ProductType::Subscription) return StoreProductType::Subscription;
    return type == ProductType::NonConsumable ? StoreProductType::NonConsumable : StoreProductType::Consumable;
}

PurchaseFailureReason PurchaseEnumConverter::GetPurchaseFailureReason(StoreFailure reason) {
    switch (reason) {
    case StoreFailure::PurchasingUnavailable:
        return PurchaseFailureReason::PurchasingUnavailable;
    case StoreFailure::ExistingPurchasePending:
        return PurchaseFailureReason::ExistingPurchasePending;
    case StoreFailure::ProductUnavailable:
        return PurchaseFailureReason::ProductUnavailable;
    // A bad signature counts as a failed receipt validation. IAPController keeps the saved IAP ID
    // for that reason, unlike for the others.
    case StoreFailure::SignatureInvalid:
        return PurchaseFailureReason::ReceiptValidationFailure;
    case StoreFailure::UserCancelled:
        return PurchaseFailureReason::UserCancelled;
    case StoreFailure::PaymentDeclined:
        return PurchaseFailureReason::PaymentDeclined;
    case StoreFailure::DuplicateTransaction:
        return PurchaseFailureReason::DuplicateTransaction;
    default:
        return PurchaseFailureReason::Unknown;
    }
}

EngineIAPStore::EngineIAPStore() {
    StoreController& store = StoreController::Get();
    // The subscriber is the store controller itself, not this object. Fetching again after new
    // cohorts can lead to productsFetched again, so OnInitialised may be raised more than once.
    CohortsABTestingController::OnServerAdoptedCohorts() += {&store, &StoreController::FetchProducts};
    store.productsFetched += {this, &EngineIAPStore::HandleProductsFetched};
    store.productsFetchFailed += {this, [this](const std::string& message) { OnInitialiseFailed(message); }};
    store.storeDisconnected += {this, [](const std::string& message) { Log::i(message, LogGroup::Iap); }};
    store.purchasePending += {this, &EngineIAPStore::HandlePurchasePending};
    store.purchaseDeferred += {this, &EngineIAPStore::HandlePurchaseDeferred};
    store.purchaseFailed += {this, &EngineIAPStore::HandlePurchaseFailed};
    store.purchaseConfirmed += {this, &EngineIAPStore::HandlePurchaseConfirmed};
    store.confirmationFailed +=
        {this, [](const FailedStoreOrder& order) {
             Log::e(Format("Purchase confirmation failed. Reason: {0} Details: {1}", order.reason, order.details),
                    LogGroup::Iap);
         }};
}

void EngineIAPStore::Initialize(const std::vector<ExpectedProduct>& expected) {
    // An empty list is reported as a failed start without connecting, which the service turns into
    // InitializationError.
    if (expected.empty()) return OnInitialiseFailed("No products configured for store fetch");
    Log::i("Start initializing the store", LogGroup::Iap);
    std::vector<StoreProductDefinition> definitions;
    for (const ExpectedProduct& product : expected)
        definitions.push_back({product.productID, PurchaseEnumConverter::GetProductType(product.productType)});
    StoreController::Get().Connect(std::move(definitions));
}

void EngineIAPStore::HandleProductsFetched(const std::vector<StoreProduct>& products) {
    Log::i(Format("The store has {0} products", products.size()), LogGroup::Iap);
    OnInitialised(products.size());
}

// Empty if the store doesn't know the ID. The result is a snapshot, so price and availability
// don't follow later changes in the store.
std::optional<TolvexProduct> EngineIAPStore::GetProduct(const std::string& id) const {
    const StoreProduct* const product = StoreController::Get().Find(id);
    return product ? std::optional(ProductToTolvexProduct(*product)) : std::nullopt;
}

std::vector<TolvexProduct> EngineIAPStore::AllProducts() const {
    std::vector<TolvexProduct> all;
    for (const StoreProduct& product : StoreController::Get().Products())
        all.push_back(ProductToTolvexProduct(product));
    return all;
}

void EngineIAPStore::BuyProduct(const std::string& id) {
    const StoreProduct* const product = StoreController::Get().Find(id);
    if (product && product->availableToPurchase) {
        Log::i("Start Buying Product " + id, LogGroup::Iap);
        // The IAP ID travels with the order so that the purchase can be linked to the right IAP
        // later. 0 stands for no ID, and OrderToPurchase reads it the same way.
        return StoreController::Get().Purchase(
            *product, ProductExtension::GetIAPID(ProductToTolvexProduct(*product)).value_or(0));
    }
    Log::e("The product " + id + " is not ready to purchase", LogGroup::Iap);
    // Raised during the call itself, so a caller must finish its own preparations before calling
    // BuyProduct. The product is empty if the store doesn't know the ID, and filled if it is
    // merely unavailable.
    OnProductPurchaseFailed(GetProduct(id), StoreFailure::ProductUnavailable, "The store does not sell it");
}

// Only sends the request. The purchase stays in the cache until HandlePurchaseConfirmed, so a
// failed confirmation leaves it there.
void EngineIAPStore::ConfirmPurchase(const Purchase& purchase) {
    Log::i("Confirming pending purchase " + purchase.transactionId, LogGroup::Iap);
    const auto order = pendingOrdersByTransactionId.find(purchase.transactionId);
    if (order == pendingOrdersByTransactionId.end())
        return void(Log::e("No pending order found for purchase " + purchase.transactionId, LogGroup::Iap));
    StoreController::Get().Confirm(order->second);
}

// The order contains the sold product; the copy saved on the device may be lost.
Purchase EngineIAPStore::OrderToPurchase(const StoreOrder& order, PurchaseStatus status) const {
    const StoreProduct* const product = StoreController::Get().Find(order.productId);
    Purchase purchase;
    if (product)
        purchase.tolvexProduct = ProductToTolvexProduct(*product);
    else
        purchase.tolvexProduct.productId = order.productId;
    // This is the time at which the report is handled, not a time from the order. An order
    // reported again gets a new date.
    purchase.purchaseDateUTC = DateTime::UtcNow();
    purchase.receipt = GetOrderReceipt(order, product);
    purchase.transactionId = order.transactionId;
    purchase.purchaseStatus = status;
    // The ID in the order wins. With iapId 42 the result is 42; with 0 it is the ID saved on the
    // device for this product, or empty if there is none.
    purchase.CapturedIapId =
        order.iapId != 0 ? std::optional(order.iapId) : ProductExtension::GetIAPID(purchase.tolvexProduct);
    return purchase;
}

void EngineIAPStore::AddOrUpdatePurchaseInCache(const Purchase& purchase) {
    // The equality of Purchase decides what counts as the same purchase. A match is updated in
    // place, so repeated reports of it don't add entries.
    const auto known = std::ranges::find(purchaseCache, purchase);
    if (known != purchaseCache.end())
        known->Update(purchase);
    else
        purchaseCache.push_back(purchase);
}

void EngineIAPStore::HandlePurchasePending(const StoreOrder& order) {
    Log::i("Processing pending purchase transaction: " + order.transactionId + " for product ID: " + order.productId,
           LogGroup::Iap);
    const Purchase purchase = OrderToPurchase(order, PurchaseStatus::Paid);
    // Must be stored before the event, because a listener may confirm at once and ConfirmPurchase
    // looks the order up here. A transaction reported again replaces its earlier order.
    pendingOrdersByTransactionId[order.transactionId] = order;
    AddOrUpdatePurchaseInCache(purchase);
    OnProductPurchased(purchase);
}

// Payment is still outstanding, so the order isn't added to the pending orders and can't be
// confirmed. The cache entry lets GetPurchaseStatus find the purchase and prevents a second
// attempt to buy.
void EngineIAPStore::HandlePurchaseDeferred(const StoreOrder& order) {
    Log::i("Purchase of " + order.productId + " deferred", LogGroup::Iap);
    const Purchase purchase = OrderToPurchase(order, PurchaseStatus::Deferred);
    AddOrUpdatePurchaseInCache(purchase);
    OnProductPurchased(purchase);
}

// A failed order doesn't touch the cache or the pending orders. Declined payments and
// cancellations are normal outcomes and are logged as information, the rest as errors.
void EngineIAPStore::HandlePurchaseFailed(const FailedStoreOrder& order) {
    const auto product = GetProduct(order.productId);
    if (order.reason == StoreFailure::PaymentDeclined)
        Log::i("The payment was declined for StoreId: " + order.productId, LogGroup::Iap);
    else if (order.reason == StoreFailure::UserCancelled)
        Log::i("User canceled the purchase of StoreId: " + order.productId, LogGroup::Iap);
    else
        Log::e(Format("Purchase failed! Reason: {0} | StoreId: {1} | Purchasable: {2} | ProductType: {3}", order.reason,
                      order.productId, product && product->availableToPurchase,
                      product ? Enumeration::Name(product->productType) : ""),
               LogGroup::Iap);
    OnProductPurchaseFailed(product, order.reason, order.details);
}

void EngineIAPStore::HandlePurchaseConfirmed(const StoreOrder& order) {
    pendingOrdersByTransactionId.erase(order.transactionId);
    const auto known = std::ranges::find(purchaseCache, order.transactionId, &Purchase::transactionId);
    // Without a cached purchase there is nothing to hand to listeners, so OnPurchased won't follow
    // for this order.
    if (known == purchaseCache.end()) return void(Log::w("Confirmed purchase was not found in cache", LogGroup::Iap));
    // Copied because erasing invalidates the iterator. The entry is gone before the event, so a
    // listener that reads GetPurchases no longer sees it.
    const Purchase confirmed = *known;
    purchaseCache.erase(known);
    OnConfirmPendingPurchaseConfirmed(confirmed);
}

}
