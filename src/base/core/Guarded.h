#pragma once

#include "base/core/Event.h"

namespace tolvex {

// Runs a call whose error must not keep the others from their turn. False when there was one, which the log tells.
template<class Call>
bool Guarded(const char* where, const Call& call) {
    try {
        call();
        return true;
    } catch (...) {
        LogCaughtError(where);
        return false;
    }
}

}
