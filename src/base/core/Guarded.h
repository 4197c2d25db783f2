#pragma once

#include "base/core/Event.h"

namespace tolvex {

// Runs a call and logs its exception, so that others can continue. False if there was one.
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
