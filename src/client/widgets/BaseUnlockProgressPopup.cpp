#include "client/widgets/BaseUnlockProgressPopup.h"

#include "base/ui/Label.h"
#include "base/ui/Row.h"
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

// On wide pages other than the hub, it stands in line with the title. Further down it would cover headings and tabs.
void BaseUnlockProgressPopup::PlaceNotice() {
    const bool hasRoom = ScreenElementsHelper::ScreenWidth() > 1700;
    const bool isBesideTitle = hasRoom && !ScreensManager::Instance().CurrentScreenTypeIs(Screens::Main);
    const SceneObject* const notice = Object().FindDeepChild("notice"); // of GUI/Kit/Notice, with the other place
    auto* const beside = notice->Parent()->GetComponent<ui::Row>();
    beside->SetAnchor(ui::Side::Top, {Ref(&Object()), 1, isBesideTitle ? -12.F : -126.F});
    beside->SetAnchor(ui::Side::Right, {Ref(&Object()), 1, isBesideTitle ? -440.F : -130.F});
    beside->place = isBesideTitle ? ui::StackPlace::End : ui::StackPlace::Center;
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
