/*
 * Lets coroutines wait for a slot with a condition that takes the slot itself, so no other waiter
 * can come between the check and the taking.
 */
#include "client/foundation/SemaphoreSlim.h"

#include "base/core/DateTime.h"

#include <algorithm>

namespace tolvex {

Wait SemaphoreSlim::WaitAsync() {
    return Until([self = Ref<SemaphoreSlim>(this)] { return !self || self->Take(); });
}

Wait SemaphoreSlim::WaitAsync(bool& taken, std::int32_t timeoutMilliseconds, std::stop_token cancellation) {
    const DateTime deadline = DateTime::UtcNow() + TimeSpan::FromMilliseconds(timeoutMilliseconds);
    taken = false;
    return Until([self = Ref<SemaphoreSlim>(this), &taken, hasDeadline = timeoutMilliseconds > 0, deadline,
                  cancellation = std::move(cancellation)] {
        // A destroyed semaphore ends the wait, with `taken` still false.
        if (!self) return true;
        taken = self->Take();
        // The slot is tried first, so one that is free at the last check is taken even after the
        // deadline.
        return taken || cancellation.stop_requested() || (hasDeadline && DateTime::UtcNow() > deadline);
    });
}

void SemaphoreSlim::Release() {
    // Surplus releases can't raise the count above the size.
    count = std::min(count + 1, size);
}

bool SemaphoreSlim::Take() {
    if (count <= 0) return false;
    --count;
    return true;
}

}
