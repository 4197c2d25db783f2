/*
 * Derives the display values from the application's window data at each call, without keeping a
 * copy.
 */
#include "client/device/display/EngineDisplayInformationSource.h"

#include "base/engine/Application.h"

namespace tolvex {

int EngineDisplayInformationSource::Width() const {
    // The size is held as floating point; the cast drops a fraction.
    return static_cast<int>(Application::Get().screenSize.x);
}

int EngineDisplayInformationSource::Height() const {
    return static_cast<int>(Application::Get().screenSize.y);
}

float EngineDisplayInformationSource::DPI() const {
    return Application::Get().dotsPerInch;
}

Rect EngineDisplayInformationSource::ScreenArea() const {
    const Vector2 size = Application::Get().screenSize;
    return {0, 0, size.x, size.y};
}

Rect EngineDisplayInformationSource::SafeArea() const {
    return Application::Get().safeArea;
}

ScreenOrientation EngineDisplayInformationSource::ScreenOrientation() const {
    // Judged by the window's shape alone, so a square counts as landscape and the two reversed
    // orientations never appear.
    return Width() < Height() ? tolvex::ScreenOrientation::Portrait : tolvex::ScreenOrientation::LandscapeLeft;
}

}
