#pragma once

#include "base/engine/Component.h"
#include "base/ui/PointerListener.h"

namespace tolvex {

// Zooms the gym with the mouse wheel. Widgets above it handle the wheel themselves.
class GymWheel : public Component, public ui::PointerListener {
public:
    bool OnScroll(Vector2 steps) override;

    DESCRIBED(GymWheel)
};

}
