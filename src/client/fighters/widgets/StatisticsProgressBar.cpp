/*
 * Empties the bar and fills it after a pause, keeping the requested value so that hiding the bar
 * can jump to the end.
 */
#include "client/fighters/widgets/StatisticsProgressBar.h"

#include "base/ui/ProgressBar.h"
#include "base/ui/Tween.h"

#include <utility>

namespace tolvex {

DESCRIBE(StatisticsProgressBar, ProgressBarTweener) {
    FIELDS(flash);
}

void StatisticsProgressBar::StartAnimation(float endValue, float pause) {
    if (std::exchange(lastEndValue, endValue) == endValue) return;
    StopTweening();
    Bar().SetValue(0);
    const Delegate<> fill(this, &StatisticsProgressBar::Fill);
    // A fill still waiting from an earlier call would otherwise start before the new pause is
    // over.
    CancelCall(fill);
    CallLater(fill, pause);
}

void StatisticsProgressBar::Fill() {
    constexpr float fillTime = 0.6F;
    flash->ResetToBeginning();
    flash->PlayForward();
    TweenToValue(lastEndValue, fillTime);
}

// Skips the pause when the player returns.
void StatisticsProgressBar::Hidden() {
    CancelCall({this, &StatisticsProgressBar::Fill});
    StopTweening();
    Bar().SetValue(lastEndValue);
}

}
