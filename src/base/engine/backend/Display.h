#pragma once

#include "base/engine/Texture.h"
#include "base/engine/backend/Window.h"

#include <memory>

namespace tolvex {

class Drawing;

// A window that shows the world. Reads events before each frame and renders at its end. Must be destroyed before the
// world.
class Display : public Trackable {
public:
    explicit Display(const Window::Options& options);
    ~Display() override;

    void ReadEvents() { window.ReadEvents(); }
    // A screenshot in the requested size, even if the screen is smaller.
    Pixels Shoot();

    // If false, the world runs without rendering.
    bool isDrawing = true;

private:
    void Draw();
    void Resize();

    Window window;
    std::unique_ptr<Drawing> drawing;
    bool hidden;
};

}
