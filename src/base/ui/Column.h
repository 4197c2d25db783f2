#pragma once

#include "base/ui/Stack.h"

namespace tolvex::ui {

// Children below one another, from the top.
class Column : public Stack {
public:
    Column() : Stack(false, StackAlign::Stretch) {}

    DESCRIBED(Column)
};

}
