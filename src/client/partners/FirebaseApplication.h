#pragma once

#include "base/core/Delegate.h"

namespace tolvex {

// The one gate to a partner with several services: push messages, remote configuration, events and crash reports. Whether he
// may be used is decided once for the whole run of the game.
class FirebaseApplication {
public:
    static bool IsActivated();
    static void Activate(const Delegate<bool>& onComplete);
    // Never, where he may not be used.
    static void RunOnActivated(const Delegate<>& onComplete);
};

}
