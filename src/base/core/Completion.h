#pragma once

#include "base/core/Delegate.h"
#include "base/core/MainThread.h"

#include <atomic>
#include <optional>
#include <tuple>

namespace tolvex {

// The end of one request: called exactly once on every road. Whoever drops it without calling it reports the values
// that it was made with; a drop on another thread is reported on the main one.
template<class... A>
class Completion {
public:
    Completion() = default;
    Completion(Delegate<A...> target, A... whenDropped)
        : state(std::make_shared<State>(std::move(target), std::tuple<A...>(std::move(whenDropped)...))) {}

    // Only the first call counts.
    void operator()(A... arguments) const {
        const auto kept = state;
        if (kept && !kept->called.exchange(true)) kept->target(std::move(arguments)...);
    }

    bool IsOpen() const { return state && !state->called; }
    explicit operator bool() const { return state != nullptr; }

private:
    struct State {
        State(Delegate<A...> target, std::tuple<A...> whenDropped)
            : target(std::move(target)), whenDropped(std::move(whenDropped)) {}
        State(const State&) = delete;
        ~State() {
            if (called) return;
            MainThread::Run(
                [target = std::move(target), values = std::move(whenDropped)] { std::apply(target, values); });
        }

        Delegate<A...> target;
        std::tuple<A...> whenDropped;
        std::atomic<bool> called{false};
    };

    std::shared_ptr<State> state;
};

}
