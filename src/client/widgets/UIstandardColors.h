#pragma once

#include "base/engine/Math.h"

namespace tolvex {

// Colours that code assigns to texts and icons by meaning. Templates use the palette's names.
struct UIstandardColors {
    static Color BlueGray() { return Color::FromBytes(144, 157, 163); }
    static Color AddGreen() { return Color::FromBytes(0, 255, 60); }
    static Color Yellow() { return Color::FromBytes(255, 236, 120); }
    static Color SubtractRed() { return Color::FromBytes(201, 59, 49); }
};

}
