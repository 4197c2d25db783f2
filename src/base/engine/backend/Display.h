#pragma once

#include "base/engine/Texture.h"
#include "base/engine/backend/Window.h"

#include <memory>

namespace tolvex {

class Drawing;

// A window that shows the world: it reads its events before each frame and draws at the end of it. It must end before
// the world does.
class Display : public Trackable {
public:
    explicit Display(const Window::Options& options);
    ~Display() override;

    void ReadEvents() { window.ReadEvents(); }
    // What the window shows, in the wanted size even where the screen is too small for it.
    Pixels Shoot();

    // False: the world goes on without a new picture.
    bool isDrawing = true;

private:
    void Draw();
    void Resize();

    Window window;
    std::unique_ptr<Drawing> drawing;
    bool hidden;
};

}
