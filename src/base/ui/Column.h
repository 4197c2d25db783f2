#pragma once

#include "base/ui/Stack.h"

namespace tolvex::ui {

// Arranges its children from top to bottom.
class Column : public Stack {
public:
    Column() : Stack(false, StackAlign::Stretch) {}

    DESCRIBED(Column)
};

}
