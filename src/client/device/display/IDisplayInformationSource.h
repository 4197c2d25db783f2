#pragma once

#include "base/core/Enumeration.h"
#include "base/engine/Math.h"

#include <vector>

namespace tolvex {

ENUMERATION(ScreenOrientation, std::int32_t, Portrait = 1, PortraitUpsideDown = 2, LandscapeLeft = 3,
            LandscapeRight = 4);

// The source of the display service's values. Rectangles are in pixels, from the lower left corner.
class IDisplayInformationSource {
public:
    virtual ~IDisplayInformationSource() = default;
    virtual int Width() const = 0;
    virtual float DPI() const = 0;
    virtual int Height() const = 0;
    virtual Rect ScreenArea() const = 0;
    virtual Rect SafeArea() const = 0;
    virtual std::vector<Rect> Cutouts() const = 0;
    virtual tolvex::ScreenOrientation ScreenOrientation() const = 0;
};

}
