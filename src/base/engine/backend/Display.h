#pragma once

#include "base/engine/Texture.h"
#include "base/engine/backend/Window.h"

#include <chrono>
#include <memory>
#include <optional>

namespace tolvex {

class Drawing;

// A window that shows the world. Reads events before each frame and renders at its end. Must be destroyed before the
// world.
class Display : public Trackable {
public:
    explicit Display(const Window::Options& options);
    ~Display() override;

    void ReadEvents() { window.ReadEvents(); }
    bool IsCovered() const { return window.IsCovered(); }
    // A screenshot in the requested size, even if the screen is smaller.
    Pixels Shoot();

    // If false, the world runs without rendering.
    bool isDrawing = true;
    // New textures that aren't ready by then continue in the next frame, and the window keeps its old picture.
    std::optional<std::chrono::steady_clock::time_point> preparesUntil;

private:
    void Draw();
    void Resize();

    Window window;
    std::unique_ptr<Drawing> drawing;
    bool hidden;
};

}
