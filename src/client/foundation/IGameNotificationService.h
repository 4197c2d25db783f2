/*
 * Lets subscribers give back the callback itself instead of a token. The templates deal with the
 * message type and talk to the hub, then hand a type-erased callback to Remember() or Forget(),
 * because virtual methods can't be templates.
 */
#pragma once

#include "client/foundation/MessageHub.h"

#include <typeinfo>

namespace tolvex {

// The message hub for subscribers that unsubscribe with the same callback.
class IGameNotificationService {
public:
    virtual ~IGameNotificationService() = default;

    virtual void Publish(const HubMessage& message) = 0;

    template<std::derived_from<HubMessage> T>
    void Subscribe(Delegate<const T&> deliveryAction) {
        // Passed without a move, since the next line still needs the delegate.
        const MessageHub::Token token = MessageHub::Instance().Subscribe<T>(deliveryAction);
        Remember(token, std::make_shared<Callback<T>>(std::move(deliveryAction)));
    }
    template<std::derived_from<HubMessage> T>
    void UnSubscribe(Delegate<const T&> deliveryAction) {
        // This temporary serves for comparison; `typeid` names the message in the log if nothing
        // matches.
        Forget(Callback<T>(std::move(deliveryAction)), typeid(T));
    }

protected:
    struct AnyCallback {
        virtual ~AnyCallback() = default;
        virtual bool IsSame(const AnyCallback& other) const = 0;
        virtual bool IsAlive() const = 0;
    };
    virtual void Remember(MessageHub::Token token, std::shared_ptr<const AnyCallback> callback) = 0;
    virtual void Forget(const AnyCallback& callback, const std::type_info& message) = 0;

private:
    template<class T>
    struct Callback : AnyCallback {
        explicit Callback(Delegate<const T&> action) : action(std::move(action)) {}
        bool IsSame(const AnyCallback& other) const override {
            // The cast fails for another message type, so callbacks for different messages are
            // never the same.
            const auto* same = dynamic_cast<const Callback*>(&other);
            return same && same->action == action;
        }
        bool IsAlive() const override { return action.IsAlive(); }
        Delegate<const T&> action;
    };
};

}
