#pragma once

#include "base/core/Delegate.h"

namespace tolvex {

// Shared access to a partner with several services: push messages, remote configuration, events and crash reports.
// Whether it may be used is decided once per run.
class FirebaseApplication {
public:
    static bool IsActivated();
    static void Activate(const Delegate<bool>& onComplete);
    // Never calls back when the partner may not be used.
    static void RunOnActivated(const Delegate<>& onComplete);
};

}
