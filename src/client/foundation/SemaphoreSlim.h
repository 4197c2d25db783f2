#pragma once

#include "base/engine/Routine.h"

#include <cstdint>
#include <stop_token>

namespace tolvex {

// Lets so many routines at once do something. Main thread only.
//   co_await downloads.WaitAsync();
//   …
//   downloads.Release();
class SemaphoreSlim : public Trackable {
public:
    explicit SemaphoreSlim(std::int32_t maxSize = 0) : SemaphoreSlim(maxSize, maxSize) {}
    SemaphoreSlim(std::int32_t initial, std::int32_t maxSize) : count(initial), size(maxSize) {}

    std::int32_t CurrentCount() const { return count; }

    // Ends when a slot was taken, at once if one is free.
    Wait WaitAsync();
    // Ends also when that is asked for or the time is over, which a time of 0 never is; `taken` then says false. It
    // lies in the routine that waits.
    Wait WaitAsync(bool& taken, std::int32_t timeoutMilliseconds, std::stop_token cancellation = {});
    void Release();

private:
    bool Take();

    std::int32_t count;
    std::int32_t size;
};

}
