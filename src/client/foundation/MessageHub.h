#pragma once

#include "base/core/Delegate.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace tolvex {

// Base class of the messages in the hub. Doesn't keep its sender alive.
class HubMessage {
public:
    explicit HubMessage(Trackable* sender) : sender(sender) {}
    virtual ~HubMessage() = default;

    Trackable* Sender() const { return sender.Get(); }

private:
    Ref<Trackable> sender;
};

// Sends messages between parts of the game that don't know each other. A message reaches all subscribers to its class
// or a base class at once, in the order of subscription. Main thread only.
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

    // A subscriber's exception ends the delivery and reaches the publisher.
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
