#pragma once

#include "base/core/Delegate.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace tolvex {

// The base of what is told through the message hub. It does not keep its sender alive.
class HubMessage {
public:
    explicit HubMessage(Trackable* sender) : sender(sender) {}
    virtual ~HubMessage() = default;

    Trackable* Sender() const { return sender.Get(); }

private:
    Ref<Trackable> sender;
};

// Tells parts of the game that do not know each other what has happened. A message reaches at once everybody who
// subscribed to its class or to one that it derives from, in the order of subscription. Main thread only.
class MessageHub {
public:
    using Token = std::uint64_t;

    static MessageHub& Instance();

    template<std::derived_from<HubMessage> T>
    Token Subscribe(Delegate<const T&> handler) {
        return Add([handler](const HubMessage& message) {
            const auto* wanted = dynamic_cast<const T*>(&message);
            if (wanted) handler(*wanted);
            return handler.IsAlive();
        });
    }
    void Unsubscribe(Token token);

    // An error of a subscriber ends the delivery and reaches the publisher.
    void Publish(const HubMessage& message);

private:
    struct Subscription {
        Token token;
        std::function<bool(const HubMessage&)> deliver; // false when the subscriber is gone
    };

    Token Add(std::function<bool(const HubMessage&)> deliver);

    std::vector<std::shared_ptr<const Subscription>> subscriptions;
    Token lastToken = 0;
};

}
