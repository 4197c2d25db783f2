#pragma once

#include "base/core/Enumeration.h"
#include "base/ui/Picture.h"
#include "base/ui/Sprite.h"

#include <optional>

namespace tolvex {

ENUMERATION(Alignment, std::int32_t, TopLeft = 0, TopCenter = 1, TopRight = 2, CenterLeft = 3, Center = 4,
            CenterRight = 5, BottomLeft = 6, BottomCenter = 7, BottomRight = 8, OffScreen = 9);

namespace Util {

// Gives a widget the shape of its picture: by its height, which then may shrink so that the width stays below a limit,
// or by its width. Without a picture nothing changes.
void AdjustAspectRatio(ui::Sprite& sprite, bool fromHeight, std::optional<float> width = {},
                       std::optional<float> maxWidth = {});
void AdjustAspectRatio(ui::Picture& picture, bool fromHeight, std::optional<float> width = {});

// The same tone, lighter or darker; 1 is the lightest. Black becomes a grey.
float BrightnessOf(Color color);
Color WithBrightness(Color color, float brightness);

// In which ninth of the screen an object of the user interface lies.
Alignment GetScreenAlignment(const SceneObject& object);
Alignment GetScreenAlignment(Vector3 viewportPoint);

}

}
