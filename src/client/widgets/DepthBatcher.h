#pragma once

#include "base/engine/Component.h"

#include <vector>

namespace tolvex {

namespace ui {
class Widget;
}

// Lifts widgets over their neighbours, such as the chosen card of a hand, and sets them back.
class DepthBatcher : public Component {
public:
    void MoveUp(int extraOffset = 0);
    void MoveDown();

    DESCRIBED(DepthBatcher)

private:
    std::vector<Ref<ui::Widget>> widgets;
    int offset = 1;
    int lifted = 0;
};

}
