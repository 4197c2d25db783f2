/*
 * Publishes through the shared message hub and remembers which token belongs to which callback.
 * The hub unsubscribes by token, so Forget() finds the token by comparing callbacks.
 */
#include "client/foundation/HubMessageNotificationService.h"

#include "base/core/Log.h"
#include "base/core/TypeName.h"
#include "client/foundation/VekServiceRegistar.h"

#include <algorithm>

namespace tolvex {

OFFER_SERVICE(IGameNotificationService, HubMessageNotificationService);

void HubMessageNotificationService::Publish(const HubMessage& message) {
    MessageHub::Instance().Publish(message);
}

void HubMessageNotificationService::Remember(MessageHub::Token token, std::shared_ptr<const AnyCallback> callback) {
    // Drops entries whose owner is gone, so the list doesn't grow with subscribers that never
    // unsubscribed.
    std::erase_if(subscriptions, [](const Subscription& known) { return !known.callback->IsAlive(); });
    subscriptions.push_back({token, std::move(callback)});
}

void HubMessageNotificationService::Forget(const AnyCallback& callback, const std::type_info& message) {
    // Takes the first match: a callback subscribed twice needs two calls to Forget().
    const auto known = std::ranges::find_if(
        subscriptions, [&](const Subscription& subscription) { return subscription.callback->IsSame(callback); });
    if (known == subscriptions.end()) {
        Log::e("Can't find unsubscribtion token for delivery action of type: " + QualifiedTypeName(message));
        return;
    }
    // Must come before the erase, which invalidates `known`.
    MessageHub::Instance().Unsubscribe(known->token);
    subscriptions.erase(known);
}

}
