/*
 * Moves a progress bar from one value to another over time, with a soft start and stop.
 * TweenToValue stores the animation, Frame advances it, and Finish sets the exact end value before
 * it runs the callback.
 */
#include "client/widgets/ProgressBarTweener.h"

#include "base/engine/World.h"
#include "base/ui/ProgressBar.h"

namespace tolvex {

DESCRIBE(ProgressBarTweener, Component) {}

ui::ProgressBar& ProgressBarTweener::Bar() const {
    return *GetComponent<ui::ProgressBar>();
}

void ProgressBarTweener::TweenToValue(float endValue, float seconds, const Delegate<>& onFinished) {
    TweenToValue(Bar().Value(), endValue, seconds, onFinished);
}

void ProgressBarTweener::TweenToValue(float startValue, float endValue, float seconds, const Delegate<>& onFinished) {
    start = startValue;
    end = endValue;
    duration = seconds;
    onFinishedTween = onFinished;
    progress = 0;
    isRunning = true;
    // Finishing here also keeps Frame from dividing by a zero duration.
    if (duration <= 0) return Finish();
    Bar().SetValue(start);
}

void ProgressBarTweener::InstantValue(float value) {
    Bar().SetValue(value);
}

void ProgressBarTweener::Frame() {
    if (!isRunning) return;
    progress += World::Current().GetTime().Delta();
    if (progress >= duration) return Finish();
    const float t = progress / duration;
    // Smoothstep: a quarter of the way through, only about 0.16 of the distance is covered.
    Show(Lerp(start, end, t * t * (3 - 2 * t)));
}

void ProgressBarTweener::Show(float value) {
    Bar().SetValue(value);
    OnValueChange.RaiseEach(value);
}

// The callback may start the next animation.
void ProgressBarTweener::Finish() {
    isRunning = false;
    Show(end);
    // The member is emptied before the call, so a callback that starts another animation keeps its
    // new delegate.
    std::exchange(onFinishedTween, {})();
}

void ProgressBarTweener::Hidden() {
    // A bar hidden midway jumps to its end, without raising OnValueChange or running the callback.
    if (std::exchange(isRunning, false)) Bar().SetValue(end);
}

}
