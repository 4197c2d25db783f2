#pragma once

#include "base/core/Enumeration.h"
#include "base/engine/Math.h"

namespace tolvex::ui {

// The point of a rectangle that stays fixed when the size changes, row by row from the top left.
ENUMERATION(Pivot, std::int32_t, TopLeft = 0, Top = 1, TopRight = 2, Left = 3, Center = 4, Right = 5, BottomLeft = 6,
            Bottom = 7, BottomRight = 8);

// Its relative position, from 0 at the lower left to 1 at the upper right.
constexpr Vector2 PlaceOf(Pivot pivot) {
    const int index = static_cast<int>(pivot);
    return {static_cast<float>(index % 3) / 2, 1 - static_cast<float>(index / 3) / 2};
}

}
