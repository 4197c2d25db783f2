#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Outlines the part of the screen that the user interface uses.
class SafeAreaVisualizer : public Component {
public:
    static SafeAreaVisualizer* Make();

    DESCRIBED(SafeAreaVisualizer)
};

}
