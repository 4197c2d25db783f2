#pragma once

#include "base/ui/Stack.h"

namespace tolvex::ui {

// Children beside one another, from the left.
class Row : public Stack {
public:
    Row() : Stack(true, StackAlign::Center) {}

    DESCRIBED(Row)
};

}
