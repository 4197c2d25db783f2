#pragma once

#include "client/foundation/Singleton.h"

namespace tolvex {

// Calls an action after some game time, in a later frame at the earliest.
class Invoker : public Singleton<Invoker> {
public:
    void ExecuteAction(float delay, Delegate<> action) { CallLater(std::move(action), delay); }
    DESCRIBED(Invoker)
};

}
