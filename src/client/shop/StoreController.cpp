/*
 * Sells products through the payment desk and reports each outcome as an event. Once both the
 * definitions and a login are there, it fetches the products and then the open orders. A purchase
 * goes from Purchase through the payment window to Decide, and Tell turns the state of the order
 * into an event. A paid order stays pending until the listener calls Confirm and the desk agrees.
 * Lost answers are followed by another request, so the same order can be reported as pending more
 * than once, and listeners must cope with that.
 */
#include "client/shop/StoreController.h"

#include "base/core/Format.h"
#include "base/core/Process.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/partners/PartnerLink.h"
#include "client/player/GameMoments.h"
#include "client/screens/PopupSystem.h"
#include "client/shop/Screens.h"

#include <algorithm>

namespace tolvex {

namespace {

// In seconds: the first is for requests that got no usable answer, the second for orders that
// still wait for approval.
constexpr float SecondsUntilNextTry = 15;
constexpr float SecondsUntilNextLook = 60;
constexpr const char* ConfirmingKey = "ConfirmingOrder"; // until the player has heard of the purchase

// "com.tolvex.hollowgrip.hlgp2_tier5" is sold as "hlgp2_tier5".
std::string StoreIdOf(const std::string& id) {
    // Without a dot, rfind gives npos, and adding 1 wraps to 0, so "hlgp2_tier5" stays whole.
    return id.substr(id.rfind('.') + 1);
}

void Later(float seconds, const Delegate<>& action) {
    Service::Get<IFrameHookService>().DelayInvoke(seconds, action);
}

}

TAKE_PART(LoginBatchReceived, FeatureStage::Shop,
          [](const LoginBatchResponse&) { StoreController::Get().HandleLogin(); });

StoreController& StoreController::Get() {
    return Process::Get<StoreController>();
}

// The handlers in this class take a null answer to mean that the desk could not be heard.
void StoreController::Send(const std::string& step, const PaymentRequest& request,
                           const Delegate<const PaymentAnswer*>& done) {
    PartnerLink::AskAsPlayer<PaymentAnswer>("PaymentDesk/" + step, request, done);
}

// Connect and HandleLogin may come in either order: the first only leaves its mark, and the second
// starts the fetch.
void StoreController::Connect(std::vector<StoreProductDefinition> wanted) {
    isShutDown = false;
    definitions = std::move(wanted);
    if (isLoggedIn) FetchProducts();
}

// The exchange publishes the event only if there was a connection. The definitions and the login
// are kept, so a later Connect can fetch at once.
void StoreController::Disconnect() {
    isShutDown = true;
    if (std::exchange(isConnected, false)) storeDisconnected("The store was shut down");
}

void StoreController::HandleLogin() {
    isLoggedIn = true;
    isShutDown = false;
    if (!definitions.empty()) FetchProducts();
}

// The pointer leads into the product list and is invalid after the next successful fetch, which
// rebuilds that list.
const StoreProduct* StoreController::Find(const std::string& id) const {
    const auto found =
        std::ranges::find(products, id, [](const StoreProduct& product) { return product.definition.id; });
    return found == products.end() ? nullptr : &*found;
}

void StoreController::FetchProducts() {
    if (isShutDown) return;
    Send("Products", {}, {this, [this](const PaymentAnswer* answer) {
                              // Checked again because Disconnect may have been called while the
                              // request was on its way.
                              if (isShutDown) return;
                              // An empty list counts as a failure too. The old products stay in
                              // place, and the request repeats every 15 seconds until it succeeds
                              // or the store is shut down.
                              if (!answer || answer->Products.empty()) {
                                  if (std::exchange(isConnected, false)) storeDisconnected("The store does not answer");
                                  productsFetchFailed("The store does not answer");
                                  return Later(SecondsUntilNextTry, {this, &StoreController::FetchProducts});
                              }
                              products.clear();
                              for (const StoreProductDefinition& definition : definitions) {
                                  const std::string id = StoreIdOf(definition.id);
                                  const auto sold = std::ranges::find(answer->Products, id, &PaymentProduct::Id);
                                  // Definitions that the desk doesn't sell are left out, so the
                                  // list can be shorter than what was asked for.
                                  if (sold != answer->Products.end()) products.push_back({definition, id, true, *sold});
                              }
                              isConnected = true;
                              // The list and the flag are already set when listeners hear of this,
                              // and they know the products before old orders are reported.
                              productsFetched(products);
                              FetchPurchases();
                          }});
}

void StoreController::FetchPurchases() {
    if (isShutDown) return;
    Send("Orders", {}, {this, [this](const PaymentAnswer* answer) {
                            if (!answer) return Later(SecondsUntilNextTry, {this, &StoreController::FetchPurchases});
                            bool isWaiting = false;
                            for (const PaymentOrder& order : answer->Orders) {
                                if (order.State == PaymentState::Paid) purchasePending(OrderOf(order));
                                isWaiting |= order.State == PaymentState::Deferred;
                            }
                            // The game may have been closed before it heard that the order is complete.
                            const auto last = UserPlayerPrefs::GetObject<PaymentOrder>(ConfirmingKey);
                            const bool isListed =
                                std::ranges::count(answer->Orders, last.Number, &PaymentOrder::Number) > 0;
                            // If the order is still listed as paid, the loop above has reported
                            // it, so it is reported here only when it's missing from the list.
                            if (!last.Number.empty() && !isListed) purchasePending(OrderOf(last));
                            // Allows a single timer at a time: the first waiting answer sets the
                            // flag and plans a look in 60 seconds, and others that arrive until
                            // then stop here.
                            if (!isWaiting || std::exchange(isWatching, true)) return;
                            Later(SecondsUntilNextLook, {this, [this] {
                                                             // Must be cleared before the fetch, or its answer
                                                             // could not plan the next look.
                                                             isWatching = false;
                                                             FetchPurchases();
                                                         }});
                        }});
}

// Turns the desk's short product ID back into the one from the definitions, or keeps the short one
// if none fits. The order number becomes the transaction ID, which Confirm later sends back.
StoreOrder StoreController::OrderOf(const PaymentOrder& order) const {
    const auto definition = std::ranges::find(definitions, order.ProductId,
                                              [](const StoreProductDefinition& one) { return StoreIdOf(one.id); });
    // Uses the same form as the receipts of other stores: the purchase is text within the payload's text.
    const Json purchase(Json::Object{{"orderId", order.Number}, {"productId", order.ProductId}});
    const Json payload(Json::Object{{"json", purchase.Dump()}});
    const Json receipt(
        Json::Object{{"Store", "PaymentDesk"}, {"TransactionID", order.Number}, {"Payload", payload.Dump()}});
    return {.productId = definition == definitions.end() ? order.ProductId : definition->id,
            .transactionId = order.Number,
            .receipt = receipt.Dump(),
            .iapId = order.IapId,
            .jwsRepresentation = {},
            .appReceipt = {}};
}

void StoreController::Fail(const PaymentOrder& order, StoreFailure reason, const std::string& details) {
    purchaseFailed({.productId = OrderOf(order).productId, .reason = reason, .details = details});
}

// The state in the desk's answer decides, not what the player pressed. A cancelled order ends in
// the default case.
void StoreController::Tell(const PaymentOrder& order) {
    switch (order.State) {
    case PaymentState::Paid:
        return purchasePending(OrderOf(order));
    case PaymentState::Deferred:
        purchaseDeferred(OrderOf(order));
        return FetchPurchases(); // repeats this from time to time
    case PaymentState::Declined:
        return Fail(order, StoreFailure::PaymentDeclined, "The payment was declined");
    default:
        return Fail(order, StoreFailure::UserCancelled, "The customer does not want it");
    }
}

void StoreController::Purchase(const StoreProduct& product, std::int32_t iapId) {
    // Stands in for the order while it has no number yet, so that early failures can name their
    // product.
    PaymentOrder wish;
    wish.ProductId = product.storeSpecificId;
    wish.IapId = iapId;
    // The handler holds the loading cover only to keep it up until the answer has been dealt with.
    const auto ordered = [this, wish, cover = PopupSystem::Instance().CoverWithLoading()](const PaymentAnswer* answer) {
        if (!answer) return Fail(wish, StoreFailure::StoreNotConnected, "No order was taken");
        if (answer->Refusal == PaymentRefusal::AlreadyOrdered) {
            FetchPurchases(); // it may be paid, and the player doesn't know
            return Fail(wish, StoreFailure::ExistingPurchasePending, "It is ordered already");
        }
        // Both lists are needed below, and front() on an empty one is undefined.
        if (answer->Orders.empty() || answer->Products.empty())
            return Fail(wish, StoreFailure::ProductUnavailable, "It is not on sale");
        AskCustomer(answer->Orders.front(), answer->Products.front());
    };
    Send("Order", {.ProductId = wish.ProductId, .IapId = iapId, .Number = {}}, {this, ordered});
}

void StoreController::AskCustomer(const PaymentOrder& order, const PaymentProduct& product) {
    // Shared by the window's accept action and the closing handler, which both outlive this
    // function. It stays false unless the player accepts, so simply closing the window declines.
    const auto isWanted = std::make_shared<bool>(false);
    const PaymentQuestion question{product, order.IapId, {isWanted, [answer = isWanted.get()] { *answer = true; }}};
    const Delegate<> closed(this, [this, order, isWanted] { Decide(order, *isWanted); });
    // If the window can't be shown, the order is declined at once instead of being left open at
    // the desk.
    if (!PopupSystem::Instance().Show(Popups::PaymentWindow, question, closed)) Decide(order, false);
}

void StoreController::Decide(const PaymentOrder& order, bool isWanted) {
    const auto cover = isWanted ? PopupSystem::Instance().CoverWithLoading() : nullptr;
    const auto decided = [this, order, isWanted, cover](const PaymentAnswer* answer) {
        if (answer && !answer->Orders.empty()) return Tell(answer->Orders.front());
        // Silence after "Pay" leaves the result unknown, so it must not be reported as a failure
        // yet. Silence after "Cancel" needs no further question.
        if (isWanted) return LookForAnswer(order);
        Fail(order, StoreFailure::UserCancelled, "The customer does not want it");
    };
    Send(isWanted ? "Pay" : "Cancel", {.ProductId = {}, .IapId = 0, .Number = order.Number}, {this, decided});
}

// The payment may have succeeded: only the payment desk knows. It cancels the order if not, so that a payment that is
// still on its way can't arrive after the player has read that it failed.
void StoreController::LookForAnswer(const PaymentOrder& order) {
    const auto heard = [this, order](const PaymentAnswer* answer) {
        // Nothing is reported until the desk answers. The order is copied into the delayed call,
        // since the reference would be gone by then.
        if (!answer) return Later(SecondsUntilNextTry, {this, [=, this] { LookForAnswer(order); }});
        // An order that is gone or cancelled can no longer be paid. Otherwise the payment came
        // first, and its state is reported as usual.
        const bool isOver = answer->Orders.empty() || answer->Orders.front().State == PaymentState::Cancelled;
        if (!isOver) return Tell(answer->Orders.front());
        Fail(order, StoreFailure::StoreNotConnected, "The payment did not arrive");
    };
    Send("Cancel", {.ProductId = {}, .IapId = 0, .Number = order.Number}, {this, heard});
}

void StoreController::Confirm(const StoreOrder& order) {
    // Stored before the request, so that closing the game in between leaves a trace for
    // FetchPurchases. These fields are enough for OrderOf to rebuild the order.
    UserPlayerPrefs::SetObject(ConfirmingKey, PaymentOrder{.Number = order.transactionId,
                                                           .ProductId = StoreIdOf(order.productId),
                                                           .IapId = order.iapId,
                                                           .State = PaymentState::Paid});
    Send("Confirm", {.ProductId = {}, .IapId = 0, .Number = order.transactionId},
         {this, [this, order](const PaymentAnswer* answer) {
              if (answer && !answer->Orders.empty() && answer->Orders.front().State == PaymentState::Confirmed) {
                  // Listeners hear of it before the key is deleted: if the game ends between the
                  // two, the order is reported again rather than lost.
                  purchaseConfirmed(order);
                  return UserPlayerPrefs::DeleteKey(ConfirmingKey);
              }
              // Each failed try raises this event, and the stored order remains until a later try
              // succeeds.
              confirmationFailed({order.productId, StoreFailure::StoreNotConnected, "The store did not hear of it"});
              Later(SecondsUntilNextTry, {this, [=, this] { Confirm(order); }});
          }});
}

}
