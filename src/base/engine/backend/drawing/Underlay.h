#pragma once

#include "base/engine/backend/drawing/View.h"
#include "base/engine/backend/drawing/WindowCopy.h"

#include <span>
#include <vector>

namespace tolvex {

// A copy of what the first cameras drew into the window, reused until it changes. With software rendering, drawing the
// background of a screen would take most of each frame.
class Underlay {
public:
    // Call before the views are drawn into the window. Draws the copy, and returns the number of views that it
    // replaces.
    std::size_t Begin(std::span<View* const> views, const Ogre::RenderTarget& screen);
    // Call after each view. Copies the window once the views that haven't changed for a while are drawn.
    void Continue(std::size_t drawn);
    void Forget() { shown.clear(); }

private:
    WindowCopy copy{WindowCopy::Content::Colors};
    std::vector<Fingerprint> shown;
    std::vector<Fingerprint> resting;
};

}
