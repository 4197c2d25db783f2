#pragma once

#include "client/shop/IIAPService.h"

#include <deque>
#include <memory>

namespace tolvex {

// Paid purchases on their way to the game server, one after the other. What the server could not be asked stays and is sent
// again; what it refused leaves, and comes back when the store reports it anew.
class QueueHandler : public Trackable {
public:
    static constexpr double SecondsBetweenResendPurchase = 15;

    QueueHandler(std::shared_ptr<IPurchaseValidationHandler> handler, Delegate<const Purchase&> onValidationSucceed,
                 Delegate<const Purchase&, std::optional<std::int16_t>> onValidationFailed);

    // One that is queued already changes nothing.
    void QueuePurchase(const Purchase& purchase);
    // Nothing is sent before.
    void SetReadyToProcess() { isReadyToProcess = true; }
    std::size_t Count() const { return queuedOpsPurchase.size(); }

private:
    struct QueuedPurchase {
        Purchase purchase;
        DateTime nextAttempt; // on the device's clock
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
