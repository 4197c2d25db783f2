#pragma once

#include "base/core/Event.h"
#include "client/device/display/IDisplayInformationSource.h"

namespace tolvex {

// The screen, and the part of it that no notch or curve covers. In pixels, from the lower left corner.
class IDisplayService : public Trackable {
public:
    virtual int width() const = 0;
    virtual float dpi() const = 0;
    virtual int height() const = 0;
    virtual Rect screenArea() const = 0;
    virtual Rect safeArea() const = 0;
    virtual std::vector<Rect> cutouts() const = 0;
    virtual ScreenOrientation screenOrientation() const = 0;
    Event<Rect> onSafeAreaChanged;
    Event<ScreenOrientation> onScreenOrientationChanged;

    // Draws an outline around the safe area.
    virtual void SetDebugMode(bool enabled) = 0;

    // The largest rectangle in the middle of the safe area that has the proportions of the screen.
    static Rect FitSafeArea(Rect safeArea, int width, int height);
};

}
