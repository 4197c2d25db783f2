#pragma once

#include "base/engine/UiDrawList.h"

#include <string_view>

namespace tolvex::ui {

// A style for panels, buttons and bars that needs no picture. Sprites use it by name like a picture of an atlas.
struct ShapeStyle {
    Color top;
    Color bottom;
    float cut = 0;
    float line = 0;
    Color lineColor{};
    std::uint8_t cutCorners = UpperLeft | LowerRight;

    // Null for an unknown name.
    static const ShapeStyle* Find(std::string_view name);
};

}
