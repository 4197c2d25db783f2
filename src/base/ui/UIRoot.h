#pragma once

#include "base/engine/Component.h"

namespace tolvex::ui {

// The top of a user interface, with its origin in the centre and y upwards. It is 1080 units high at every window size; in an
// upright window it is higher, and as wide as in one of 4 to 3.
class UIRoot : public Component {
public:
    static constexpr int DefaultHeight = 1080;
    static constexpr int LeastWidth = 1440;

    // Of any root in the present window.
    static float HeightOfScreen();
    int ActiveHeight() const { return static_cast<int>(HeightOfScreen()); }
    // As wide as the window is beside its height.
    float ActiveWidth() const;
    // Units of the root for one pixel of the window.
    float PixelSizeAdjustment() const;
    // Of the first root's object: what a unit is in the world.
    static float Scale();
    // The first root in view; null when there is none.
    static UIRoot* First();

    // What the cameras that see this layer show, in the root's units.
    Rect ScreenRect(Layer layer) const;

    void Frame() override;

    DESCRIBED(UIRoot)
};

}
