/*
 * Keeps the list of IAPs from the storage table and carries each purchase from the buy button to
 * the player's account. Items that need no cash are requested from the server, the others from the
 * platform store, and both paths meet in HandleBought. Store events, cohort changes and user
 * updates can arrive at different times, so the methods tolerate an empty list or a store that
 * isn't ready. The shop counts as ready when the list is filled and the store is ready, whichever
 * happens last.
 */
#include "client/shop/IAPController.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/link/Ask.h"
#include "client/link/OperationErrorHandler.h"
#include "client/link/StorageClient.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/shop/IAPPurchaseNotifications.h"
#include "client/shop/ShopHooks.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"

#include <algorithm>

namespace tolvex {

namespace {

IIAPService& Store() {
    return Service::Get<IIAPService>();
}

template<class F>
IAPController::List Select(const IAPController::List& all, F isWanted) {
    IAPController::List selected;
    std::ranges::copy_if(all, std::back_inserter(selected), isWanted);
    return selected;
}

}

TAKE_PART(GameStarts, FeatureStage::Shop, [] { IAPController::Get().Initialize(); });
FILL_HOOK(IsStoreReady, [] { return IAPController::Get().IsStoreReady(); });

IAPController& IAPController::Get() {
    return Process::Get<IAPController>();
}

void IAPController::Initialize() {
    // A second call would subscribe the handlers twice, and each purchase would then be handled
    // twice.
    if (std::exchange(isInitialized, true)) return;
    CohortsABTestingController::OnCohortsApplied() += {this, &IAPController::HandleCohorts};
    CohortsABTestingController::RunAfterCohortsOverrideApply({this, &IAPController::SetupIAPProducts});
    IAPPurchaseNotifications::Begin();

    Store().OnStoreStatusChange += {this, &IAPController::HandleStoreStatus};
    Store().OnPurchased += {this, &IAPController::HandleProductPurchased};
    Store().OnPurchaseFailed += {this, &IAPController::HandleProductPurchaseFailed};
    Store().OnPurchaseStatusChanged += {this, &IAPController::HandlePurchaseStatus};

    UserController::OnUserChanged() += {this, [this](UserData&) { UpdateUserProducts(); }};
    UserPurchases::OnHistoryUpdated() += {this, [this](const UserPurchases::History&) { UpdateUserProducts(); }};
    UserController::OnUserUnlocksUpdated() += {this, &IAPController::UpdateUserProducts};

    validationHandler = std::make_shared<ValidationHandler>([](const Purchase& purchase) {
        const IAPPointer iap = Get().GetIAPByProduct(purchase.tolvexProduct);
        return iap ? std::optional(iap->ID) : std::nullopt;
    });
    // The handlers above are subscribed first so that the first status change isn't missed.
    // SetupStore has to precede Enable, because the service refuses to start without its queue.
    Store().SetupStore(IAPStoreProducts::GetStoreExpectedProducts(), validationHandler);
    if (auto* const scoped = dynamic_cast<IServiceScope*>(&Store())) scoped->Enable();
}

// Logs products of the table that the store doesn't have.
void IAPController::CheckExpectedProducts() {
    const auto expected = IAPStoreProducts::GetStoreExpectedProducts();
    for (const IAPPointer& iap : allIAPs)
        if (!iap->CanGetWithNoCash() &&
            std::ranges::find(expected, iap->StoreProductID(), &ExpectedProduct::productID) == expected.end())
            Log::e(Format("Can't find IAP with Product ID: {0},and Storage ID: {1}, Please add it to store expected "
                          "products",
                          iap->Row().ProductId, iap->ID));
}

// The order matters: UpdateUserProducts returns early on an empty list, and a queued purchase can
// be linked to an IAP only once the list is filled. That is why the purchase queue starts after
// both.
void IAPController::SetupIAPProducts() {
    allIAPs.clear();
    for (const auto& [key, row] : Storage::GetGrid<IapGSI>()->Values())
        allIAPs.push_back(std::make_shared<IAPData>(key));
    CheckExpectedProducts();
    UpdateUserProducts();
    Store().StartPurchaseQueue();
    // The store may have become ready while the list was empty. HandleStoreStatus skipped the
    // announcement then, so it is made here.
    if (IsStoreReady()) AnnounceReady();
}

void IAPController::AnnounceReady() {
    OnStoreReady();
    MessageHub::Instance().Publish(StoreReadyGM(this));
}

void IAPController::HandleCohorts() {
    // Later cohorts update the existing objects instead of replacing them, so pointers held
    // elsewhere keep showing current data.
    if (allIAPs.empty()) return SetupIAPProducts();
    for (const IAPPointer& iap : allIAPs)
        iap->UpdateWithStorageChanges();
}

void IAPController::UpdateUserProducts() {
    // Returning here leaves the timer as it is. The user events and SetupIAPProducts call this
    // method again when the data is there.
    if (!UserController::HasUserData() || allIAPs.empty()) return;
    const auto& history = UserController::UserPurchases().PurchaseHistory();
    for (const IapStatus& status : Storage::GetGrid<IapGSI>()->GetIaps(history))
        if (const IAPPointer iap = GetIAPById(status.Id))
            iap->UpdatePurchaseData(status.CountRemaining, status.NextReset);
    // Most limits reset daily, a subscription when it runs out.
    DateTime next = ServerDateTime::UtcBeginOfNextDay().DateTime;
    // Resets in the past are ignored, as they would set the timer to a moment already gone. With
    // resets at 18:00 today and noon tomorrow, next becomes 18:00; with none before midnight it
    // stays at the start of the next day.
    for (const IAPPointer& iap : allIAPs)
        if (!ServerDateTime::TimeHasExpired(iap->NextReset)) next = std::min(next, iap->NextReset);
    // The extra second makes sure that the reset has passed: 18:00:00 gives 18:00:01. Each run
    // sets the timer for the next one.
    timer.Start(next + TimeSpan::FromSeconds(1), {this, &IAPController::UpdateUserProducts});
}

bool IAPController::IsStoreReady() const {
    return !allIAPs.empty() && Store().IsReady();
}

bool IAPController::HasUserPurchasedRemoveAds() {
    return UserController::UserPurchases().ContainsIap(AdsRemoveIAPID);
}

bool IAPController::IsRemovedAdsPackageUnlocked() {
    return UserController::UserUnlocks().IsUnlocked(Unlocks::RemoveAds) || HasUserPurchasedRemoveAds();
}

IAPPointer IAPController::GetIAPById(std::int32_t id) const {
    const auto found = std::ranges::find(allIAPs, id, [](const IAPPointer& iap) { return iap->ID; });
    return found == allIAPs.end() ? nullptr : *found;
}

IAPPointer IAPController::GetIAPByProduct(const TolvexProduct& product) const {
    // Several IAPs can share one store product, so the ID saved at the time of buying decides.
    // Without it the product must belong to exactly one IAP: with none or two, the result is null
    // rather than a guess.
    if (const auto id = ProductExtension::GetIAPID(product)) return GetIAPById(*id);
    const List sharing =
        Select(allIAPs, [&](const IAPPointer& iap) { return iap->StoreProductID() == product.productId; });
    if (sharing.size() == 1) return sharing.front();
    Log::e(Format("Can't resolve iap id for product {0}: {1} products are sold with it", product.productId,
                  sharing.size()));
    return nullptr;
}

IAPPointer IAPController::GetIAPByPurchase(const Purchase& purchase) const {
    // A captured ID is final. If it isn't in the list the result is null, without a second try by
    // product.
    return purchase.CapturedIapId ? GetIAPById(*purchase.CapturedIapId) : GetIAPByProduct(purchase.tolvexProduct);
}

IAPController::List IAPController::GetAllIAPs(IapType type) const {
    return Select(allIAPs, [type](const IAPPointer& iap) { return iap->Type() == type; });
}

IAPController::List IAPController::GetAvailableToShowIAPs(IapType type) const {
    return Select(allIAPs, [type](const IAPPointer& iap) { return iap->Type() == type && iap->IsOngoing(); });
}

IAPController::List IAPController::GetAvailableToPurchaseIAPs(IapType type) const {
    return Select(allIAPs, [type](const IAPPointer& iap) { return iap->Type() == type && iap->CanBePurchased(); });
}

// True means that the purchase was started, not that it succeeded; the outcome arrives through the
// events. False means that nothing was started.
bool IAPController::BuyProduct(const IAPPointer& iapProduct, PurchaseLocation purchaseLocation,
                               ReferrerPurchasePlacement referrerLocation) {
    Log::i("Start buying IAP product: " + iapProduct->ToString());
    iapProduct->LastPurchaseLocation = purchaseLocation;
    iapProduct->LastPurchasePlacement = referrerLocation;
    // Stops a second tap from starting another purchase while the first is still running.
    if (iapProduct->CurrentPurchaseState == PurchaseState::Processing) {
        Refuse(iapProduct, VekPurchaseFailureReason::ExistingPurchasePending, "it is being bought");
        return false;
    }
    if (!iapProduct->CanGetWithNoCash()) return BuyFromStore(iapProduct);
    if (iapProduct->PurchasableWithGameCurrency() &&
        !UserController::UserEconomy().CheckIfCanBuyWithPopup(iapProduct->InGameCurrencyPrice()))
        return false;
    BuyFromServer(iapProduct);
    return true;
}

void IAPController::BuyFromServer(const IAPPointer& iapProduct) {
    iapProduct->UpdatePurchaseStatus(PurchaseState::Processing);
    // The callbacks hold their own pointer to the IAP, so it outlives a rebuild of the list while
    // the server's answer is pending.
    const auto bought = [=, this] {
        iapProduct->UpdatePurchaseStatus(PurchaseState::Available);
        HandleBought(iapProduct);
    };
    const auto refused = [=, this](std::int16_t code) {
        iapProduct->UpdatePurchaseStatus(PurchaseState::Available);
        const bool hasWorkedBefore = static_cast<CustomErrorCode>(code) == CustomErrorCode::AlreadyDone;
        if (hasWorkedBefore) OperationErrorHandler::SimpleMessageShowPopup(code);
        // Without the product, nobody tells the player that it failed.
        OnPurchaseFailed.RaiseEach(hasWorkedBefore ? nullptr : iapProduct, ValidationHandler::ReasonOf(code));
    };
    validationHandler->ValidateFreeProduct(iapProduct->ID, {this, bought}, {this, refused});
}

void IAPController::Refuse(const IAPPointer& iapProduct, VekPurchaseFailureReason reason, const std::string& why) {
    Log::e(Format("Can't buy the product with ID: {0}, {1}", iapProduct->ID, why), LogGroup::Iap);
    OnPurchaseFailed.RaiseEach(iapProduct, reason);
}

bool IAPController::BuyFromStore(const IAPPointer& iapProduct) {
    const auto refuse = [&](const std::string& why) {
        Refuse(iapProduct, VekPurchaseFailureReason::ProductUnavailable, why);
        return false;
    };
    if (!IsStoreReady()) return refuse("the store is not ready");
    const auto product = Store().GetProduct(iapProduct->StoreProductID());
    if (!product) return refuse("the store does not know it");
    const auto status = Store().GetPurchaseStatus(*product);
    // An open purchase that isn't paid yet blocks a new one, so that the player doesn't order the
    // same product twice.
    if (status && *status != PurchaseStatus::Paid) {
        iapProduct->UpdatePurchaseStatus(*status);
        OnPurchaseStatusChanged.RaiseEach(iapProduct); // tells the player again that it is on its way
        return false;
    }
    // Both steps must precede BuyProduct. The store reads the saved ID to attach it to the order,
    // and it can report a failure during the call, whose state change would otherwise be
    // overwritten with Processing.
    ProductExtension::SetIAPID(*product, iapProduct->ID);
    iapProduct->UpdatePurchaseStatus(PurchaseState::Processing);
    Store().BuyProduct(iapProduct->StoreProductID());
    return true;
}

void IAPController::HandleProductPurchased(const Purchase& purchase) {
    // The IAP has to be found before the saved ID is cleared, because GetIAPByProduct may depend
    // on that ID.
    const IAPPointer iap = GetIAPByPurchase(purchase);
    ProductExtension::ClearIAPID(purchase.tolvexProduct);
    if (!iap)
        return void(Log::e("Can't verify purchase " + purchase.tolvexProduct.productId + ", can't link to iap ID"));
    HandleBought(iap);
}

void IAPController::HandleBought(const IAPPointer& iapProduct) {
    Log::i("IAP product purchased: " + iapProduct->ToString());
    CohortsABTestingController::ApplyEcpmCohorts(true);
    UserController::UserCustomizationAssets().UpdateUnlockedAssets(iapProduct->ContainedAssets(), false);
    UserController::UserBonuses().RemoveTemporaryDeal(iapProduct->ID);
    iapProduct->UpdatePurchaseStatus(PurchaseState::Purchased);
    iapProduct->UpdateWithProductData();
    // UpdateWithProductData may already have set another state. Only an IAP that is still
    // Purchased is made available again here.
    if (iapProduct->CurrentPurchaseState == PurchaseState::Purchased)
        iapProduct->UpdatePurchaseStatus(PurchaseState::Available); // a gift needs no store
    OnPurchased.RaiseEach(iapProduct);
}

void IAPController::HandleProductPurchaseFailed(const std::optional<TolvexProduct>& product,
                                                PurchaseFailureReason reason) {
    // As with a successful purchase, the lookup comes before the saved ID is cleared. The event is
    // raised even if no IAP is found, so listeners must accept null.
    const IAPPointer iap = product ? GetIAPByProduct(*product) : nullptr;
    if (iap) {
        // A paid order stays open, so the device must remember its product.
        if (reason != PurchaseFailureReason::ReceiptValidationFailure) ProductExtension::ClearIAPID(*product);
        iap->UpdateWithProductData();
        Log::i("IAP product failed to purchase: " + iap->ToString());
    }
    // The cast carries over the number, so the two enums must keep equal values for the same
    // reasons.
    OnPurchaseFailed.RaiseEach(iap, static_cast<VekPurchaseFailureReason>(reason));
}

void IAPController::HandlePurchaseStatus(const Purchase& purchase) {
    const IAPPointer iap = GetIAPByPurchase(purchase);
    if (!iap) return;
    iap->UpdatePurchaseStatus(purchase.purchaseStatus);
    OnPurchaseStatusChanged.RaiseEach(iap);
}

void IAPController::HandleStoreStatus(IAPStoreStatus status) {
    Log::i("Store status changed: " + Enumeration::Name(status), LogGroup::Iap);
    const bool isReady = status == IAPStoreStatus::Ready || status == IAPStoreStatus::ReadyFree;
    for (const IAPPointer& iap : allIAPs) {
        if (isReady)
            iap->UpdateWithProductData();
        else
            iap->UpdatePurchaseStatus(iap->CanGetWithNoCash() ? PurchaseState::Available : PurchaseState::Unavailable);
    }
    // Counterpart of the check in SetupIAPProducts: with an empty list the announcement waits
    // until the list is built.
    if (isReady && !allIAPs.empty()) AnnounceReady();
    // Raised after the loop, so listeners find the IAPs already in their new states.
    OnStoreStatusChange(status);
}

void IAPController::NotifyTempIapOffer(std::int32_t tempDealID) {
    Ask(Operations::NotifyTempIapOfferSeenOp, {.TempDealId = tempDealID}, {.failure = Failure::IsSilent});
}

}
