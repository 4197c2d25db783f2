#include "base/engine/backend/Display.h"

#include "base/engine/Application.h"
#include "base/engine/Screenshot.h"
#include "base/engine/World.h"
#include "base/engine/backend/drawing/Drawing.h"

namespace tolvex {

Display::Display(const Window::Options& options)
    : window(options),
      drawing(std::make_unique<Drawing>(window.Handle(), window.Width(), window.Height(), window.Samples())),
      hidden(options.hidden) {
    window.WatchInnerWindows();
    Application::Get().graphicsDevice = drawing->DeviceName();
    Application::Get().OnScreenChanged += {this, &Display::Resize};
    Application::Get().OnLink += {this, [this](const std::string&) { window.ComeToFront(); }};
    World::Current().OnDraw += {this, &Display::Draw};
    Screenshot::Get().take = [this] { return Shoot(); };
}

Display::~Display() {
    Screenshot::Get().take = {};
}

void Display::Draw() {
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
