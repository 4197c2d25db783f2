#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class ProgressBar;
}

// Animates the progress bar on its object. A new animation replaces the running one, whose end is not reported.
class ProgressBarTweener : public Component {
public:
    Event<float> OnValueChange;

    void TweenToValue(float endValue, float duration, const Delegate<>& onFinished = {});
    void TweenToValue(float startValue, float endValue, float duration, const Delegate<>& onFinished = {});
    void StopTweening() { isRunning = false; }
    // Doesn't stop a running animation.
    void InstantValue(float value);
    ui::ProgressBar& Bar() const;

    void Frame() override;
    void Hidden() override;

    DESCRIBED(ProgressBarTweener)

private:
    void Show(float value);
    void Finish();

    float start = 0;
    float end = 0;
    float duration = 0;
    float progress = 0; // in seconds
    bool isRunning = false;
    Delegate<> onFinishedTween;
};

}
