#pragma once

#include "base/engine/Component.h"

namespace tolvex::ui {

// The root of a user interface, with its origin in the centre and y upwards. It is 1080 units high in every landscape
// window; in portrait windows it is higher, and as wide as in a 4:3 window.
class UIRoot : public Component {
public:
    static constexpr int DefaultHeight = 1080;
    static constexpr int LeastWidth = 1440;

    // The height of any root in the current window.
    static float HeightOfScreen();
    int ActiveHeight() const { return static_cast<int>(HeightOfScreen()); }
    // Follows from the height and the window's aspect ratio.
    float ActiveWidth() const;
    // Root units per window pixel.
    float PixelSizeAdjustment() const;
    // The scale of the first root's object: world units per UI unit.
    static float Scale();
    // The first visible root; null without one.
    static UIRoot* First();

    // The area that the cameras for this layer show, in the root's units.
    Rect ScreenRect(Layer layer) const;

    void Frame() override;

    DESCRIBED(UIRoot)
};

}
