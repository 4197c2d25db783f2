/*
 * Connects a window and its drawing to the world's frames. The constructor opens the window,
 * creates the drawing for its handle and size, and subscribes to events; from then on, the world's
 * OnDraw leads to Draw, which either renders or just passes the frame.
 */
#include "base/engine/backend/Display.h"

#include "base/engine/Application.h"
#include "base/engine/Screenshot.h"
#include "base/engine/World.h"
#include "base/engine/backend/drawing/Drawing.h"

#include <cstdlib>

namespace tolvex {

Display::Display(const Window::Options& options) : window(options), hidden(options.hidden) {
    // With these variables, the processor draws. They are read while the drawing library connects to the desktop. A
    // browser that the game starts later must not have them.
    const bool isWeak = window.GraphicsCard() == Window::Card::TooWeak;
    if (isWeak) {
        setenv("LIBGL_ALWAYS_SOFTWARE", "1", 1);
        setenv("__GLX_VENDOR_LIBRARY_NAME", "mesa", 1);
    }
    drawing = std::make_unique<Drawing>(window.Handle(), window.Width(), window.Height(), window.Samples());
    if (isWeak) {
        unsetenv("LIBGL_ALWAYS_SOFTWARE");
        unsetenv("__GLX_VENDOR_LIBRARY_NAME");
    }
    window.WatchInnerWindows();
    Application::Get().graphicsDevice = drawing->DeviceName();
    Application::Get().OnScreenChanged += {this, &Display::Resize};
    Application::Get().OnLink += {this, [this](const std::string&) { window.ComeToFront(); }};
    World::Current().OnDraw += {this, &Display::Draw};
    // This function uses the display, so the destructor has to remove it again.
    Screenshot::Get().take = [this] { return Shoot(); };
}

Display::~Display() {
    Screenshot::Get().take = {};
}

void Display::Draw() {
    // Asked in every frame, even if nothing is drawn, so that an exposure isn't lost while
    // rendering is off.
    if (window.TakeExposure()) drawing->Invalidate();
    const float seconds = World::Current().GetTime().Delta();
    if (hidden || !isDrawing || Application::Get().IsPaused())
        drawing->PassFrame(seconds);
    else
        drawing->DrawFrame(seconds, preparesUntil);
}

void Display::Resize() {
    drawing->Resize(window.Width(), window.Height());
}

Pixels Display::Shoot() {
    return drawing->Shoot();
}

}
