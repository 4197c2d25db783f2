/*
 * Keeps paid purchases in a queue and passes the front one to the validation handler, one at a
 * time. Process runs on the frame update hook; the answer comes back through HandleSuccess or
 * HandleFailure, and both call Take to free the sender and remove the entry. A network error puts
 * the purchase back with a delay, while other results go to the two delegates from the
 * constructor.
 */
#include "client/shop/QueueHandler.h"

#include "base/core/Log.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/shop/ValidationHandler.h"

#include <algorithm>

namespace tolvex {

QueueHandler::QueueHandler(std::shared_ptr<IPurchaseValidationHandler> handler,
                           Delegate<const Purchase&> onValidationSucceed,
                           Delegate<const Purchase&, std::optional<std::int16_t>> onValidationFailed)
    : purchaseValidationHandler(std::move(handler)),
      onValidationSucceed(std::move(onValidationSucceed)),
      onValidationFailed(std::move(onValidationFailed)) {
    Service::Get<IFrameHookService>().onUpdate += {this, &QueueHandler::Process};
}

void QueueHandler::QueuePurchase(const Purchase& purchase) {
    Log::i("Queing purchase to Tolvex Servers for remote validation and updating account status", LogGroup::Iap);
    if (std::ranges::find(queuedOpsPurchase, purchase.transactionId,
                          [](const auto& queued) { return queued.purchase.transactionId; }) != queuedOpsPurchase.end())
        return void(Log::w("Double Purchase detected. Ignoring second purchase.", LogGroup::Iap));
    queuedOpsPurchase.push_back({purchase, {}});
}

void QueueHandler::Process() {
    if (!isReadyToProcess || isSending || queuedOpsPurchase.empty()) return;
    // A copy, because Take erases the entry in the queue while HandleFailure below still holds a
    // reference to the transaction id.
    const QueuedPurchase head = queuedOpsPurchase.front();
    if (DateTime::UtcNow() < head.nextAttempt) return;
    // Set before the call, so that an answer that arrives during the call can clear it again in
    // Take.
    isSending = true;
    // A false return counts as a failure without an error code, which goes straight to
    // onValidationFailed and isn't retried.
    if (!purchaseValidationHandler->ValidatePurchase(head.purchase, {this, &QueueHandler::HandleSuccess},
                                                     {this, &QueueHandler::HandleFailure}))
        HandleFailure(head.purchase.transactionId, std::nullopt);
}

std::optional<Purchase> QueueHandler::Take(const std::string& transactionId) {
    isSending = false;
    const auto found = std::ranges::find(queuedOpsPurchase, transactionId,
                                         [](const auto& queued) { return queued.purchase.transactionId; });
    if (found == queuedOpsPurchase.end()) return std::nullopt;
    const Purchase taken = found->purchase;
    queuedOpsPurchase.erase(found);
    return taken;
}

void QueueHandler::HandleSuccess(const std::string& transactionId) {
    if (const auto purchase = Take(transactionId)) onValidationSucceed(*purchase);
}

void QueueHandler::HandleFailure(const std::string& transactionId, std::optional<std::int16_t> errorCode) {
    const auto purchase = Take(transactionId);
    if (!purchase) return void(Log::e("Failed purchase is null"));
    // No response: the server may have delivered the goods or not.
    if (errorCode && ValidationHandler::ReasonOf(*errorCode) == VekPurchaseFailureReason::NetworkError) {
        // Back at the front, so it keeps its turn. Process looks only at the head, so later
        // purchases wait out the 15 seconds too.
        queuedOpsPurchase.push_front(
            {*purchase, DateTime::UtcNow() + TimeSpan::FromSeconds(SecondsBetweenResendPurchase)});
        return;
    }
    onValidationFailed(*purchase, errorCode);
}

}
