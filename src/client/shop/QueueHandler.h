#pragma once

#include "client/shop/IIAPService.h"

#include <deque>
#include <memory>

namespace tolvex {

// Sends paid purchases to the game server one after the other. Purchases without a response stay queued and are sent
// again. Refused ones are removed, and return when the store reports them again.
class QueueHandler : public Trackable {
public:
    static constexpr double SecondsBetweenResendPurchase = 15;

    QueueHandler(std::shared_ptr<IPurchaseValidationHandler> handler, Delegate<const Purchase&> onValidationSucceed,
                 Delegate<const Purchase&, std::optional<std::int16_t>> onValidationFailed);

    // Does nothing if the purchase is queued already.
    void QueuePurchase(const Purchase& purchase);
    // Nothing is sent before this call.
    void SetReadyToProcess() { isReadyToProcess = true; }
    std::size_t Count() const { return queuedOpsPurchase.size(); }

private:
    struct QueuedPurchase {
        Purchase purchase;
        DateTime nextAttempt; // in device time
    };

    void Process();
    void HandleSuccess(const std::string& transactionId);
    void HandleFailure(const std::string& transactionId, std::optional<std::int16_t> errorCode);
    std::optional<Purchase> Take(const std::string& transactionId);

    std::deque<QueuedPurchase> queuedOpsPurchase;
    std::shared_ptr<IPurchaseValidationHandler> purchaseValidationHandler;
    Delegate<const Purchase&> onValidationSucceed;
    Delegate<const Purchase&, std::optional<std::int16_t>> onValidationFailed;
    bool isReadyToProcess = false;
    bool isSending = false;
};

}
