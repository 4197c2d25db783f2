#pragma once

#include "base/engine/Routine.h"

#include <cstdint>
#include <stop_token>

namespace tolvex {

// Limits how many coroutines do something at once. Main thread only.
//   co_await downloads.WaitAsync();
//   …
//   downloads.Release();
class SemaphoreSlim : public Trackable {
public:
    explicit SemaphoreSlim(std::int32_t maxSize = 0) : SemaphoreSlim(maxSize, maxSize) {}
    SemaphoreSlim(std::int32_t initial, std::int32_t maxSize) : count(initial), size(maxSize) {}

    std::int32_t CurrentCount() const { return count; }

    // Ends when a slot is taken, at once if one is free.
    Wait WaitAsync();
    // Also ends on cancellation or after the timeout (0: none); `taken` is false then. `taken` must belong to the
    // waiting coroutine.
    Wait WaitAsync(bool& taken, std::int32_t timeoutMilliseconds, std::stop_token cancellation = {});
    void Release();

private:
    bool Take();

    std::int32_t count;
    std::int32_t size;
};

}
