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

// Chooses one of the places in GUI/Kit/Notice. Only the hub has room below its bars. On other pages, the notice would
// cover their content there, so it covers the title if the screen is too narrow for both.
void BaseUnlockProgressPopup::PlaceNotice() {
    const bool hasRoomBesideTitle = ScreensManager::Instance().ActiveWidth() > 1700;
    const char* const place = ScreensManager::Instance().CurrentScreenTypeIs(Screens::Main) ? "belowBars"
                              : hasRoomBesideTitle                                          ? "besideTitle"
                                                                                            : "overTitle";
    Object().FindDeepChild("notice")->SetParent(Object().Find(place));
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
