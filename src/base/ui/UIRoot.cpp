/*
 * Derives the interface's size from the window on every call, so nothing has to be updated when
 * the window changes. HeightOfScreen sets the height and the other measures follow from it. Frame
 * drives the delayed release of atlases.
 */
#include "base/ui/UIRoot.h"

#include "base/engine/Application.h"
#include "base/engine/World.h"
#include "base/ui/UICamera.h"
#include "base/ui/UiKitMemoryHandler.h"

#include <algorithm>
#include <cmath>

namespace tolvex::ui {

DESCRIBE(UIRoot, Component) {}

UIRoot* UIRoot::First() {
    return World::Current().FindComponent<UIRoot>();
}

float UIRoot::Scale() {
    const UIRoot* first = First();
    return first ? first->Object().Scale().x : 1;
}

float UIRoot::HeightOfScreen() {
    const Vector2 screen = Application::Get().screenSize;
    // A window of 1920 x 1080 gives 810, so 1080 wins; 1080 x 1920 gives 2560.
    const float wide = screen.x > 0 ? LeastWidth * screen.y / screen.x : 0;
    return std::max(static_cast<float>(DefaultHeight), std::round(wide));
}

float UIRoot::ActiveWidth() const {
    const Vector2 screen = Application::Get().screenSize;
    return screen.y > 0 ? HeightOfScreen() * screen.x / screen.y : 0;
}

float UIRoot::PixelSizeAdjustment() const {
    const Vector2 screen = Application::Get().screenSize;
    // In a window 720 pixels high, one pixel is 1.5 units.
    return screen.y > 0 ? HeightOfScreen() / screen.y : 1;
}

Rect UIRoot::ScreenRect(Layer layer) const {
    if (const UICamera* camera = UICamera::For(layer)) {
        const Rect shown = camera->WorldRect();
        const Vector3 low = Object().ToLocal({shown.x, shown.y});
        const Vector3 high = Object().ToLocal({shown.Right(), shown.Top()});
        return {low.x, low.y, high.x - low.x, high.y - low.y};
    }
    // Without a camera, assumes a view centred on the root.
    const float height = HeightOfScreen();
    return {-ActiveWidth() / 2, -height / 2, ActiveWidth(), height};
}

void UIRoot::Frame() {
    UiKitMemoryHandler::Get().ProceedAtlasReleaseQueue();
}

}
