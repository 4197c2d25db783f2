#pragma once

#include "base/ui/TweenScale.h"

namespace tolvex::ui {

// Gently grows and shrinks a reward that waits to be taken, until it is taken.
class Pulse : public TweenScale {
public:
    Pulse();
    void Run(bool isWaiting);

    DESCRIBED(Pulse)
};

}
