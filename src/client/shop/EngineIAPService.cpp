/*
 * Runs purchases on top of a platform store and turns the store's reports into a status and
 * purchase events for the game. A paid purchase goes into the validation queue, a callback of the
 * queue confirms it at the store, and OnPurchased is raised once the store reports that
 * confirmation. Initialise must come first because it creates the store object, then SetupStore,
 * then Enable. StartPurchaseQueue lets the queue begin its work and may come after the first
 * purchases have been queued.
 */
#include "client/shop/EngineIAPService.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "client/foundation/Constant.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/GameLookups.h"
#include "client/shop/ValidationHandler.h"

#include <algorithm>

namespace tolvex {

OFFER_SERVICE(IIAPService, EngineIAPService);

// The other methods use engineIAPStore without a null check, so this must run before them. A
// platform without a branch of its own gets the base store, which passes on the order's receipt
// unchanged.
void EngineIAPService::Initialise() {
    const TargetPlatform platform = Constant::Platform().currentPlatform;
    if (platform == TargetPlatform::Editor)
        engineIAPStore = std::make_unique<EditorIAPStore>();
    else if (platform == TargetPlatform::Android)
        engineIAPStore = std::make_unique<GooglePlayIAPStore>();
    else if (platform == TargetPlatform::iOS)
        engineIAPStore = std::make_unique<AppleIAPStore>();
    else if (platform == TargetPlatform::WebGL)
        engineIAPStore = std::make_unique<ZazeIAPStore>();
    else
        engineIAPStore = std::make_unique<EngineIAPStore>();
    engineIAPStore->OnInitialised += {this, &EngineIAPService::HandleInitialised};
    engineIAPStore->OnInitialiseFailed += {this, [this](const std::string& message) {
                                               Log::e("Store failed to initialise. Message: " + message);
                                               SetStatus(IAPStoreStatus::InitializationError);
                                           }};
    engineIAPStore->OnProductPurchased += {this, &EngineIAPService::HandleProductPurchased};
    engineIAPStore->OnProductPurchaseFailed += {this, &EngineIAPService::HandleProductPurchaseFailed};
    engineIAPStore->OnConfirmPendingPurchaseConfirmed += {this, &EngineIAPService::HandlePurchaseConsumed};
}

void EngineIAPService::SetupStore(const std::vector<ExpectedProduct>& productsData,
                                  std::shared_ptr<IPurchaseValidationHandler> handler) {
    expectedProducts = productsData;
    // The queue gets two callbacks: one confirms the purchase at the store, the other handles a
    // failed validation. Confirming is left to the queue so that an order isn't closed at the
    // store before it has been validated.
    iapQueueHandler = std::make_unique<QueueHandler>(
        std::move(handler),
        Delegate<const Purchase&>(this,
                                  [this](const Purchase& purchase) { engineIAPStore->ConfirmPurchase(purchase); }),
        Delegate<const Purchase&, std::optional<std::int16_t>>(this, &EngineIAPService::HandleValidationFailed));
}

void EngineIAPService::StartStore() {
    // Starting a store that is already ready does nothing, so Enable can be called repeatedly.
    if (IsReady()) return;
    if (!Util::IAPSAllowed()) return void(Log::w("Store not enabled in storage settings, not starting", LogGroup::Iap));
    if (!iapQueueHandler) return void(Log::e("Cannot start the store please call SetupStore", LogGroup::Iap));
    Log::i("Starting store", LogGroup::Iap);
    engineIAPStore->Initialize(expectedProducts);
}

void EngineIAPService::Disable() {
    engineIAPStore->ShutDown();
    // Without this the status would stay at Ready, and the check at the top of StartStore would
    // block a later Enable.
    SetStatus(IAPStoreStatus::Offline);
}

bool EngineIAPService::IsReady() const {
    return storeStatus == IAPStoreStatus::Ready || storeStatus == IAPStoreStatus::ReadyFree;
}

void EngineIAPService::SetStatus(IAPStoreStatus status) {
    // The status is stored before the events are raised, so a listener that calls IsReady or
    // StoreStatus sees the new value. Setting a ready status again raises both events again.
    storeStatus = status;
    OnStoreStatusChange(status);
    if (IsReady()) OnStoreReady();
}

void EngineIAPService::HandleInitialised(std::size_t productCount) {
    Log::i(Format("Store Initialised successfully products count: {0}", productCount));
    const auto products = engineIAPStore->AllProducts();
    // If all products are free, this is a test store.
    const bool isForTests = !products.empty() && std::ranges::all_of(products, [](const TolvexProduct& product) {
        return product.localization && product.localization->price == Decimal();
    });
    if (isForTests) VekAnalytics::SendNonValidStore(Enumeration::Name(Constant::Platform().currentPlatform));
    SetStatus(isForTests ? IAPStoreStatus::ReadyFree : IAPStoreStatus::Ready);
}

std::optional<TolvexProduct> EngineIAPService::GetProduct(const std::string& commonProductId) const {
    return engineIAPStore->GetProduct(commonProductId);
}

// Finds unconfirmed purchases only, because the store drops a purchase from this list when it is
// confirmed. No value means that none is open for the product.
std::optional<PurchaseStatus> EngineIAPService::GetPurchaseStatus(const TolvexProduct& product) const {
    const auto& purchases = engineIAPStore->GetPurchases();
    const auto known = std::ranges::find(purchases, product, &Purchase::tolvexProduct);
    return known == purchases.end() ? std::nullopt : std::optional(known->purchaseStatus);
}

void EngineIAPService::BuyProduct(const std::string& commonProductId) {
    // This case raises no OnPurchaseFailed, so callers that must tell the player have to check
    // readiness themselves.
    if (!IsReady()) return void(Log::e("Can't start buying product, the store is not in ready state"));
    engineIAPStore->BuyProduct(commonProductId);
}

void EngineIAPService::StartPurchaseQueue() {
    if (iapQueueHandler) iapQueueHandler->SetReadyToProcess();
}

void EngineIAPService::HandleProductPurchased(const Purchase& purchase) {
    Log::i(Format("Product {0} purchased successfully. Purhase status is {1}", purchase.tolvexProduct.productId,
                  purchase.purchaseStatus),
           LogGroup::Iap);
    // A deferred purchase isn't validated yet. It is only announced as a status change, and enters
    // the queue when the store reports it again as Paid.
    if (purchase.purchaseStatus != PurchaseStatus::Paid) return OnPurchaseStatusChanged(purchase);
    if (iapQueueHandler) iapQueueHandler->QueuePurchase(purchase);
}

void EngineIAPService::HandleProductPurchaseFailed(const std::optional<TolvexProduct>& product, StoreFailure reason,
                                                   const std::string& message) {
    if (reason == StoreFailure::UserCancelled)
        Log::w("Purchase was cancelled by the user", LogGroup::Iap);
    else
        Log::e(Format("Product {0} failed to purchase. Reason: {1} Message: {2}", product ? product->productId : "",
                      reason, message),
               LogGroup::Iap);
    // Cancelling is logged more mildly but still raises the event, so that listeners can end their
    // waiting state.
    OnPurchaseFailed(product, PurchaseEnumConverter::GetPurchaseFailureReason(reason));
}

// The order stays open at the store, which reports it again at the next login.
void EngineIAPService::HandleValidationFailed(const Purchase& purchase, std::optional<std::int16_t> errorCode) {
    Log::e(Format("Failed to validate transaction {0} with error: {1}", purchase.transactionId,
                  errorCode ? std::to_string(*errorCode) : ""),
           LogGroup::Iap);
    // The purchase belongs to another player on this device, who will get it at their next login.
    if (errorCode && ValidationHandler::ReasonOf(*errorCode) == VekPurchaseFailureReason::PurchaseBelongsToAnotherUser)
        return;
    // A failure without an error code also ends up here. Listeners can tell by this reason that
    // the order is still open at the store.
    OnPurchaseFailed(purchase.tolvexProduct, PurchaseFailureReason::ReceiptValidationFailure);
}

// Reached after the store has confirmed the order, not at payment, so listeners may treat the
// purchase as final. Analytics is optional and skipped when no such service exists.
void EngineIAPService::HandlePurchaseConsumed(const Purchase& purchase) {
    Log::i("Purchase consumed successfully: " + purchase.ToString(), LogGroup::Iap);
    if (auto* const analytics = Service::TryGet<IAnalyticsService>()) analytics->RegisterPurchaseEvent(purchase);
    OnPurchased(purchase);
}

}
