#include "client/widgets/BaseUnlockProgressPopup.h"

#include "base/ui/Label.h"
#include "client/widgets/NumberLerper.h"
#include "client/widgets/ProgressBarTweener.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(BaseUnlockProgressPopup, PopupPanel) {
    FIELDS(description, progress, bar, initialDelay, barFillDuration, timePerProgress);
}

void BaseUnlockProgressPopup::Init(std::int32_t oldValue, std::int32_t currentValue, std::int32_t max) {
    startShowingValue = oldValue;
    targetShowingValue = currentValue;
    maxProgress = std::max(max, 1);
    if (Object().ActiveInHierarchy()) Shown();
}

void BaseUnlockProgressPopup::Shown() {
    displaying.Stop();
    displaying = StartRoutine(Display());
}

Routine BaseUnlockProgressPopup::Display() {
    const auto partOf = [&](std::int32_t value) { return static_cast<float>(value) / static_cast<float>(maxProgress); };
    progress->SetInstantValueWithMax(startShowingValue, maxProgress);
    bar->StopTweening();
    bar->InstantValue(partOf(startShowingValue));
    co_await Seconds(initialDelay);
    bar->TweenToValue(partOf(targetShowingValue), barFillDuration);
    progress->StartLerp(startShowingValue, std::min(targetShowingValue, maxProgress), maxProgress);
    co_await Seconds(timePerProgress);
    ActionWhenFinished();
    Hide();
}

}
