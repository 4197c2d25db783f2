#pragma once

#include "base/core/Guarded.h"

namespace tolvex {

// Calls all callers that wait for the same result. If one fails, the others are still called.
template<class Callbacks, class... A>
void CallAll(const Callbacks& callbacks, const A&... arguments) {
    for (const auto& callback : callbacks)
        Guarded("a callback", [&] { callback(arguments...); });
}

}
