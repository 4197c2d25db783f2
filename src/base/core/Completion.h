#pragma once

#include "base/core/Delegate.h"
#include "base/core/MainThread.h"

#include <atomic>
#include <optional>
#include <tuple>

namespace tolvex {

// The callback of one request, which is always called exactly once. If it is destroyed without a call, it reports its
// default values; on another thread, it does so on the main one.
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
