#pragma once

#include "base/ui/TweenAlpha.h"
#include "client/screens/views/ICloseOnBackButton.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

// Lies over a film that the player may leave before its end.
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
