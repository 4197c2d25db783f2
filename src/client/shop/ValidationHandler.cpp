/*
 * Asks the game server to deliver a purchase and reports the outcome through callbacks. Store
 * purchases carry a receipt and the store's transaction ID, while free products get an ID made
 * here. Both kinds use the same server operation and the same handling of a good answer. If the
 * server says that a store purchase was claimed before, the player's data is loaded again and the
 * purchase then counts as a success.
 */
#include "client/shop/ValidationHandler.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "client/foundation/Constant.h"
#include "client/link/Ask.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/player/UserOperations.h"
#include "client/screens/NotificationManager.h"
#include "shared/messages/Items.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Shop.h"

namespace tolvex {

namespace {

// Runs for store purchases and free products alike. The purchase history is updated on each good
// answer, but the bonus fighter only when the server says that it can be claimed. The state is set
// before the refresh is requested, so that the notification can be based on the new state.
void PostProcessResponse(const PurchaseResponse& response) {
    UserController::UserPurchases().UpdatePurchaseHistory(response.PurchaseHistory);
    if (!response.OTPBonusFighterClaimable) return;
    UserController::UserBonuses().SetBonusFighterClaimState(BonusFighterClaimState::Claimable);
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::BonusFighter);
}

// Fills in what both kinds of purchase share. The receipt and the special deal are left as they
// are in a new request, and ValidatePurchase adds them for store purchases.
PurchaseRequest RequestFor(std::int32_t iapID, const std::string& transactionId) {
    PurchaseRequest request;
    request.TransactionID = transactionId;
    request.IapId = iapID;
    request.PurchaseSystem = GetPurchaseSystem(CurrentDevicePlatform());
    return request;
}

}

// Reduces error codes to the reasons used in the log and in analytics. Several codes can share a
// reason: the four client errors all become NetworkError. A code without a case here becomes
// Unknown. The callers of ValidatePurchase get the code itself, not this reason.
VekPurchaseFailureReason ValidationHandler::ReasonOf(std::int16_t errorCode) {
    switch (static_cast<CustomErrorCode>(errorCode)) {
    case CustomErrorCode::IAPPurchaseLimit:
        return VekPurchaseFailureReason::IAPPurchaseLimit;
    case CustomErrorCode::IAPDataDoesNotExist:
        return VekPurchaseFailureReason::IAPDataDoesNotExist;
    case CustomErrorCode::PurchasePendingForOtherUser:
    case CustomErrorCode::PurchaseOperationReceiptBelongsToAnotherUser:
        return VekPurchaseFailureReason::PurchaseBelongsToAnotherUser;
    case CustomErrorCode::PurchaseOperationReceiptValidationError:
        return VekPurchaseFailureReason::ReceiptValidationFailure;
    case CustomErrorCode::ClientOperationCancelled:
    case CustomErrorCode::ClientParsingResponseError:
    case CustomErrorCode::ClientResponseException:
    case CustomErrorCode::ClientRetriesOutOfLimit:
        return VekPurchaseFailureReason::NetworkError;
    default:
        return VekPurchaseFailureReason::Unknown;
    }
}

// Returns true once the request is on its way, and the result comes later through one of the
// callbacks. With false nothing was sent and neither callback is called, so the caller has to deal
// with that case itself.
bool ValidationHandler::ValidatePurchase(const Purchase& purchase, Delegate<const std::string&> onSuccess,
                                         Delegate<const std::string&, std::optional<std::int16_t>> onFail) {
    // The ID captured with the purchase goes first, because a store product can stand for several
    // products of the game and the resolver could pick another one. With 12 captured, 12 is sent
    // whatever the resolver would say.
    const auto iapID = purchase.CapturedIapId ? purchase.CapturedIapId : iapIDResolver(purchase);
    const std::string product = purchase.tolvexProduct.storeProductId;
    if (!iapID) {
        Log::e("Can't find the validation product with id: " + product + " in iaps table");
        VekAnalytics::SendIAPResolveFailure(purchase.transactionId, product);
        return false;
    }
    PurchaseRequest request = RequestFor(*iapID, purchase.transactionId);
    request.Receipt = purchase.receipt;
    request.SpecialDealId = *iapID;

    // The lambdas capture by value, so they own copies of the purchase and the callbacks. The
    // answer comes after this method has returned, when the caller's purchase may be gone.
    const auto refused = [=](std::int16_t code) {
        const VekPurchaseFailureReason reason = ReasonOf(code);
        Log::e(Format("Server purchase failed. Reason: {0} Error Code: {1} Purchase:{2}", reason, code,
                      purchase.ToString()));
        VekAnalytics::SendPurchaseValidationError(code, Enumeration::Name(reason), purchase.transactionId, *iapID,
                                                  product);
        onFail(purchase.transactionId, code);
    };
    const auto answered = [=](const PurchaseResponse& response) {
        // An answer for another transaction must not complete this one. It is treated as a receipt
        // validation error before any of its data is applied.
        if (response.TransactionID != purchase.transactionId) {
            Log::e("Wrong transaction response ID, expected: " + purchase.transactionId +
                       " got: " + response.TransactionID,
                   LogGroup::Iap);
            return refused(static_cast<std::int16_t>(CustomErrorCode::PurchaseOperationReceiptValidationError));
        }
        PostProcessResponse(response);
        onSuccess(response.TransactionID);
    };
    const auto failed = [=, this](std::int16_t code) {
        if (static_cast<CustomErrorCode>(code) != CustomErrorCode::PurchaseOperationItemWasAlreadyClaimed)
            return refused(code);
        Log::i(Format("Server purchase was already claimed but not consumed. Consuming purchase. Purchase:{0}, "
                      "TransactionId:{1}",
                      purchase.ToString(), purchase.transactionId),
               LogGroup::Iap);
        // The store purchase can only be finished if success is reported, so an earlier claim
        // leads to onSuccess. That waits until the data is loaded. If loading fails, onFail gets
        // the loading error instead of the original code.
        ReloadPurchases({this, [=] { onSuccess(purchase.transactionId); }},
                        {this, [=](std::int16_t error) { onFail(purchase.transactionId, error); }});
    };
    Ask(Operations::BankPurchaseOp, request,
        {.answered = {this, answered},
         .failed = {this, failed},
         .failure = Failure::IsSilent,
         .during = InBackground}); // the store may report it at any time
    return true;
}

// Sends separate requests, and only the login batch decides whether onLoaded or onFail is called.
// The request for the countable items has no callback for failures, and onLoaded doesn't wait for
// it.
void ValidationHandler::ReloadPurchases(const Delegate<>& onLoaded, const FailCallback& onFail) {
    UserOperations::RefreshUserInfo(); // also updates the player's unlocks
    const auto balances = [](const UserCountableItemsResponse& response) {
        UserController::UserEconomy().UpdateCountableItem(UserOperations::AllItems(response));
    };
    const auto purchases = [=](const LoginBatchResponse& response) {
        UserController::CurrentUserData().UpdateLoginBatch(response);
        onLoaded();
    };
    Ask(Operations::UserCountableItemsOp, {}, {.answered = {this, balances}, .failure = Failure::IsSilent});
    Ask(Operations::LoginBatchOp, {}, {.answered = {this, purchases}, .failed = onFail, .failure = Failure::IsSilent});
}

void ValidationHandler::ValidateFreeProduct(std::int32_t iapID, const Delegate<>& onSuccess,
                                            const FailCallback& onFail) {
    const std::pair product(UserController::CurrentOrLastUserID(), iapID);
    // The lookup creates an empty entry for a new pair. An empty ID therefore means a new
    // purchase, and a filled one means that an earlier try is still without a final answer.
    std::string& transactionId = unanswered[product];
    if (transactionId.empty())
        transactionId = Format("FreeProduct_{0}_{1}", product.first, CustomDate::ServerNow().Ticks);
    const auto bought = [=, this] {
        // Forgets the ID, so that the next purchase of this product is a new one and not a
        // repetition.
        unanswered.erase(product);
        onSuccess();
    };
    const auto failed = [=, this](std::int16_t code) {
        // AlreadyDone is a final answer for this ID, so the next try needs a new one. After other
        // errors the ID is kept and sent again. onFail is called in both cases.
        if (static_cast<CustomErrorCode>(code) == CustomErrorCode::AlreadyDone) unanswered.erase(product);
        Log::e(Format("Server purchase failed. Error Code: {0}", code));
        onFail(code);
    };
    Ask(Operations::BankPurchaseOp, RequestFor(iapID, transactionId),
        {.answered = &PostProcessResponse,
         .settled = {this, bought},
         .failed = {this, failed},
         .failure = Failure::IsSilent});
}

}
