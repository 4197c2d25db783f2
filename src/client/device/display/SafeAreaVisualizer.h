#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Draws a line around the part of the screen that the user interface fits into.
class SafeAreaVisualizer : public Component {
public:
    static SafeAreaVisualizer* Make();

    DESCRIBED(SafeAreaVisualizer)
};

}
