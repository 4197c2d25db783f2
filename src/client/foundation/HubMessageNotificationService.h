/*
 * Implements the notification service on top of the message hub, with a list of subscriptions as
 * its own state.
 */
#pragma once

#include "client/foundation/IGameNotificationService.h"
#include "client/foundation/Service.h"

namespace tolvex {

class HubMessageNotificationService : public IGameNotificationService, public IServiceBase {
public:
    void Initialise() override {}
    void Publish(const HubMessage& message) override;

private:
    void Remember(MessageHub::Token token, std::shared_ptr<const AnyCallback> callback) override;
    void Forget(const AnyCallback& callback, const std::type_info& message) override;

    /* The callback is kept for comparison and to see whether its owner is alive; delivery is the
       hub's work. */
    struct Subscription {
        MessageHub::Token token;
        std::shared_ptr<const AnyCallback> callback;
    };
    std::vector<Subscription> subscriptions;
};

}
