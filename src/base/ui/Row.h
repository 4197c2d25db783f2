#pragma once

#include "base/ui/Stack.h"

namespace tolvex::ui {

// Arranges its children from left to right.
class Row : public Stack {
public:
    Row() : Stack(true, StackAlign::Center) {}

    DESCRIBED(Row)
};

}
