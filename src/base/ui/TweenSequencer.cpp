/*
 * Init starts a routine that toggles the tweens in list order, waits after each and then reports
 * through the callback; FastForward ends the routine early, finishes the tweens and reports in its
 * place.
 */
#include "base/ui/TweenSequencer.h"

#include <algorithm>

namespace tolvex::ui {

DESCRIBE(TweenSequencer) {
    d.Base<Component>().Field("tweens", &TweenSequencer::tweens).Field("delays", &TweenSequencer::delays);
}

void TweenSequencer::Init(Delegate<> done) {
    doneCallback = std::move(done);
    routine = StartRoutine(Run());
}

Routine TweenSequencer::Run() {
    for (; index < std::min(tweens.size(), delays.size()); ++index) {
        const Ref<Tween> tween = tweens[index];
        if (!tween || delays[index] < 0) continue;
        const bool isSeen = tween->Object().ActiveInHierarchy();
        if (isSeen) tween->Toggle();
        co_await (isSeen ? Seconds(delays[index]) : EndOfFrame());
    }
    doneCallback();
}

void TweenSequencer::FastForward() {
    if (!routine.IsRunning()) return;
    // Without this, Run would go on toggling finished tweens and call doneCallback again.
    routine.Stop();
    for (const Ref<Tween>& tween : tweens)
        if (tween) tween->Finish();
    doneCallback();
}

}
