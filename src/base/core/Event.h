#pragma once

#include "base/core/Delegate.h"

#include <exception>
#include <vector>

namespace tolvex {

// Logs the current exception; for places where one failure must not stop the others.
void LogCaughtError(const char* where);

// Delegates in the order of subscription. Changes during a raise only affect the next one.
template<class... A>
class Event {
public:
    using Handler = Delegate<A...>;

    Event& operator+=(Handler handler) {
        if (!handler) return *this;
        auto changed = Copy();
        changed->push_back(std::move(handler));
        handlers = std::move(changed);
        return *this;
    }

    // Removes the newest equal subscription, if any.
    Event& operator-=(const Handler& handler) {
        if (!handlers) return *this;
        for (std::size_t i = handlers->size(); i-- > 0;) {
            if ((*handlers)[i] != handler) continue;
            auto changed = Copy();
            changed->erase(changed->begin() + static_cast<std::ptrdiff_t>(i));
            handlers = std::move(changed);
            break;
        }
        return *this;
    }

    // Calls all subscribers that still exist; an exception stops the raise and reaches the caller.
    void Raise(A... arguments) const {
        const auto current = handlers;
        if (!current) return;
        for (const Handler& handler : *current)
            handler(arguments...);
    }
    void operator()(A... arguments) const { Raise(arguments...); }

    // Like Raise, but logs exceptions and continues with the next subscriber.
    void RaiseEach(A... arguments) const {
        const auto current = handlers;
        if (!current) return;
        for (const Handler& handler : *current) {
            try {
                handler(arguments...);
            } catch (...) {
                LogCaughtError("an event");
            }
        }
    }

    void Clear() { handlers.reset(); }
    bool Empty() const { return !handlers || handlers->empty(); }
    std::size_t Count() const { return handlers ? handlers->size() : 0; }
    bool Contains(const Handler& handler) const {
        if (!handlers) return false;
        for (const Handler& held : *handlers)
            if (held == handler) return true;
        return false;
    }

private:
    using List = std::vector<Handler>;

    // Removes expired subscribers on each change, so that the list doesn't grow if they forget to unsubscribe.
    std::shared_ptr<List> Copy() const {
        auto copy = std::make_shared<List>();
        if (!handlers) return copy;
        copy->reserve(handlers->size() + 1);
        for (const Handler& handler : *handlers)
            if (handler.IsAlive()) copy->push_back(handler);
        return copy;
    }

    std::shared_ptr<const List> handlers;
};

}
