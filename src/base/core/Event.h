#pragma once

#include "base/core/Delegate.h"

#include <exception>
#include <vector>

namespace tolvex {

// Writes the error that is being handled to the log; for places where one failure must not stop the others.
void LogCaughtError(const char* where);

// Delegates in order of subscription. Raising walks the list as it was when the raise began.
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

    // Removes the newest equal subscription, if there is one.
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

    // Calls everybody who is alive at his turn; an error of a subscriber ends the raise and reaches the caller.
    void Raise(A... arguments) const {
        const auto current = handlers;
        if (!current) return;
        for (const Handler& handler : *current)
            handler(arguments...);
    }
    void operator()(A... arguments) const { Raise(arguments...); }

    // As Raise, but an error is logged and the next subscriber has his turn.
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

    // The dead leave whenever the list changes, so it does not grow with those who forgot to unsubscribe.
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
