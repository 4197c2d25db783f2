/*
 * Presets a scale tween that swings to 1.08 and back; Run switches it and returns to its start
 * when stopping.
 */
#include "base/ui/Pulse.h"

namespace tolvex::ui {

DESCRIBE(Pulse, TweenScale) {}

Pulse::Pulse() {
    to = {1.08F, 1.08F, 1};
    duration = 0.6F;
    style = TweenStyle::PingPong;
    method = TweenMethod::EaseInOut;
}

void Pulse::Run(bool isWaiting) {
    if (isWaiting == Enabled()) return;
    if (!isWaiting) SetAndApply(0);
    SetEnabled(isWaiting);
}

}
