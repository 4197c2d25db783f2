#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class ProgressBar;
}

// Moves the progress bar of its object smoothly. A new way replaces the old one, whose end is then never told.
class ProgressBarTweener : public Component {
public:
    Event<float> OnValueChange;

    void TweenToValue(float endValue, float duration, const Delegate<>& onFinished = {});
    void TweenToValue(float startValue, float endValue, float duration, const Delegate<>& onFinished = {});
    void StopTweening() { isRunning = false; }
    // A way that is going on goes on.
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
