#pragma once

#include "base/ui/TweenAlpha.h"
#include "client/screens/views/ICloseOnBackButton.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

// Covers a film and lets the player skip it.
class TutorialCinematic : public VekScreen, public ICloseOnBackButton {
public:
    void TapAnywhere();
    void TapSkip();
    void CloseOnBackButton() override { TapAnywhere(); }

    DESCRIBED(TutorialCinematic)

private:
    Ref<ui::TweenAlpha> skipTween;
    bool skipButtonShowing = false;
};

}
