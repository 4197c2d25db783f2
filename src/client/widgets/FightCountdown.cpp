/*
 * Shows the whole seconds left until a server time, each with a tween and a sound, and deactivates
 * itself at zero. Start may come early, since Frame shows nothing until 3 seconds are left.
 */
#include "client/widgets/FightCountdown.h"

#include "base/core/Numbers.h"
#include "base/core/ServerDateTime.h"
#include "base/ui/Label.h"
#include "base/ui/Tween.h"
#include "client/device/audio/AudioManager.h"

#include <cmath>

namespace tolvex {

DESCRIBE(FightCountdown, Component) {
    FIELDS(number, slam);
}

void FightCountdown::Start(DateTime fight) {
    if (Object().ActiveSelf() && end == fight) return;
    end = fight;
    shown = Seconds;
    number->SetText("");
    Object().SetActive(true);
}

void FightCountdown::Frame() {
    const auto left = Numbers::Saturate<std::int32_t>(std::ceil(ServerDateTime::LeftUntil(end).TotalSeconds()));
    // Rounding up turns 2.4 seconds into 3, and each number is shown once, on the first frame that
    // reaches it.
    if (left >= shown) return;
    shown = left;
    if (left <= 0) return Object().SetActive(false);
    number->SetText(std::to_string(left));
    slam->ResetToBeginning();
    slam->PlayForward();
    AudioManager::Instance().PlaySound(UISound::BreakdownStatisticsElementDrop);
}

}
