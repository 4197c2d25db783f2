/*
 * Declares the display source that reads the engine's window and knows no cutouts.
 */
#pragma once

#include "client/device/display/IDisplayInformationSource.h"

namespace tolvex {

// The engine's data about its window.
class EngineDisplayInformationSource : public IDisplayInformationSource {
public:
    int Width() const override;
    float DPI() const override;
    int Height() const override;
    Rect ScreenArea() const override;
    Rect SafeArea() const override;
    std::vector<Rect> Cutouts() const override { return {}; }
    // The return type is qualified because the method's own name hides the enumeration inside the
    // class.
    tolvex::ScreenOrientation ScreenOrientation() const override;
};

}
