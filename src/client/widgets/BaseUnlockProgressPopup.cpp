#include "client/widgets/BaseUnlockProgressPopup.h"

#include "base/ui/Label.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/NumberLerper.h"
#include "client/widgets/ProgressBarTweener.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(BaseUnlockProgressPopup) {
    d.Base<PopupPanel>()
        .Field("description", &BaseUnlockProgressPopup::description)
        .Field("progress", &BaseUnlockProgressPopup::progress)
        .Field("bar", &BaseUnlockProgressPopup::bar)
        .Field("initialDelay", &BaseUnlockProgressPopup::initialDelay)
        .Field("barFillDuration", &BaseUnlockProgressPopup::barFillDuration)
        .Field("timePerProgress", &BaseUnlockProgressPopup::timePerProgress);
}

void BaseUnlockProgressPopup::Init(std::int32_t oldValue, std::int32_t currentValue, std::int32_t max) {
    startShowingValue = oldValue;
    targetShowingValue = currentValue;
    maxProgress = std::max(max, 1);
    if (Object().ActiveInHierarchy()) Shown();
}

// Chooses one of the two places in GUI/Kit/Notice. Below the bars, the notice would cover headings and tabs of a page, but
// narrow screens have no room for it beside the title.
void BaseUnlockProgressPopup::PlaceNotice() {
    const bool hasRoom = ScreensManager::Instance().ActiveWidth() > 1700;
    const bool isBesideTitle = hasRoom && !ScreensManager::Instance().CurrentScreenTypeIs(Screens::Main);
    Object().FindDeepChild("notice")->SetParent(Object().Find(isBesideTitle ? "besideTitle" : "belowBars"));
}

void BaseUnlockProgressPopup::Shown() {
    PlaceNotice();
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
