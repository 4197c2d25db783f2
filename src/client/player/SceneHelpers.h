#pragma once

#include "base/core/Enumeration.h"
#include "base/ui/Picture.h"
#include "base/ui/Sprite.h"

#include <optional>

namespace tolvex {

ENUMERATION(Alignment, std::int32_t, TopLeft = 0, TopCenter = 1, TopRight = 2, CenterLeft = 3, Center = 4,
            CenterRight = 5, BottomLeft = 6, BottomCenter = 7, BottomRight = 8, OffScreen = 9);

namespace Util {

// Gives a sprite the width of its picture at this height. Without a picture nothing changes.
void AdjustAspectRatio(ui::Sprite& sprite);

// The same hue with another brightness; 1 is the lightest. Black becomes grey.
float BrightnessOf(Color color);
Color WithBrightness(Color color, float brightness);

// The ninth of the screen that contains an object of the user interface.
Alignment GetScreenAlignment(const SceneObject& object);
Alignment GetScreenAlignment(Vector3 viewportPoint);

}

}
