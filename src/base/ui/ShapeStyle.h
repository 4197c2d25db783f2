#pragma once

#include "base/engine/UiDrawList.h"

#include <string_view>

namespace tolvex::ui {

// A look of panels, buttons and bars that needs no picture. Sprites take it by name like one of an atlas.
struct ShapeStyle {
    Color top;
    Color bottom;
    float cut = 0;
    float line = 0;
    Color lineColor{};
    std::uint8_t cutCorners = UpperLeft | LowerRight;

    // Null when there is no such look.
    static const ShapeStyle* Find(std::string_view name);
};

}
