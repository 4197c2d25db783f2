/*
 * Keeps the subscriptions in one vector, in the order of Add, and delivers a message by calling
 * each in turn. Tokens count up from 1, so 0 never names a subscription.
 */
#include "client/foundation/MessageHub.h"

#include "base/core/Process.h"

#include <algorithm>

namespace tolvex {

MessageHub& MessageHub::Instance() {
    return Process::Get<MessageHub>();
}

MessageHub::Token MessageHub::Add(std::function<bool(const HubMessage&)> deliver) {
    subscriptions.push_back(std::make_shared<Subscription>(++lastToken, std::move(deliver)));
    return lastToken;
}

void MessageHub::Unsubscribe(Token token) {
    std::erase_if(subscriptions, [token](const auto& subscription) { return subscription->token == token; });
}

void MessageHub::Publish(const HubMessage& message) {
    // A copy, so that subscribers may come and go during the delivery.
    const auto current = subscriptions;
    // The copied pointers keep a subscription alive even when its own handler unsubscribes it.
    for (const auto& subscription : current)
        if (!subscription->deliver(message)) Unsubscribe(subscription->token);
}

}
