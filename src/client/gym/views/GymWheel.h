#pragma once

#include "base/engine/Component.h"
#include "base/ui/PointerListener.h"

namespace tolvex {

// On the widget through which one looks at the gym: the wheel leads closer. What lies over it keeps the wheel for itself.
class GymWheel : public Component, public ui::PointerListener {
public:
    bool OnScroll(Vector2 steps) override;

    DESCRIBED(GymWheel)
};

}
