#pragma once

#include "base/core/Guarded.h"

namespace tolvex {

// Calls all callers that wait for the same result. If one fails, the others are still called. Unlike an Event, a list
// of callers also counts those without a callback, so it shows whether a request is already running.
template<class Callbacks, class... A>
void CallAll(const Callbacks& callbacks, const A&... arguments) {
    for (const auto& callback : callbacks)
        Guarded("a callback", [&] { callback(arguments...); });
}

}
