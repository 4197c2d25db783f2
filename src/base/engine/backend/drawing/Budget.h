#pragma once

#include <chrono>
#include <utility>

namespace tolvex {

// Limits the time that a frame spends on work that can continue in the next one.
class Budget {
public:
    using Clock = std::chrono::steady_clock;

    // With `isLate`, earlier frames already left work over. One step is then always allowed, so that the work ends even
    // on a slow machine.
    Budget(Clock::time_point end, bool isLate) : end(end), mustAllow(isLate) {}

    // Ask before each step.
    bool Allows() { return std::exchange(mustAllow, false) || Clock::now() < end; }
    Clock::time_point End() const { return end; }

private:
    Clock::time_point end;
    bool mustAllow;
};

}
