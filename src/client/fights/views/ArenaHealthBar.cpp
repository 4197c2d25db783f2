/*
 * Draws health as three layers. UpdateValue moves the current and recoverable ones at once, while
 * after a loss the damage layer stays behind and Frame draws it in after a pause.
 */
#include "client/fights/views/ArenaHealthBar.h"

#include "base/engine/World.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(ArenaHealthBar, Component) {}

void ArenaHealthBar::Setup(float maxValue, float current) {
    const auto part = [&](const char* name) { return Object().FindDeepChild(name)->GetComponent<ui::Area>(); };
    health = part("health");
    damage = part("damage");
    recoverable = part("recoverable");
    maximum = std::max(maxValue, 1.F);
    UpdateValue(current, current, true);
}

void ArenaHealthBar::Show(ui::Area& part, float value) const {
    part.SetAnchor(ui::Side::Right, {Ref(&Object()), std::clamp(value / maximum, 0.F, 1.F), 0});
}

void ArenaHealthBar::UpdateValue(float current, float canComeBack, bool atOnce) {
    constexpr float pause = 0.35F; // seconds
    // Each further loss restarts the pause.
    if (current < now) delay = pause;
    now = current;
    Show(*health, now);
    Show(*recoverable, canComeBack);
    if (!atOnce && lost > now) return;
    lost = now;
    Show(*damage, lost);
}

void ArenaHealthBar::Frame() {
    if (lost <= now) return;
    const float seconds = World::Current().GetTime().Delta();
    if ((delay -= seconds) > 0) return;
    // The exponential part slows down near the end; the extra 2% of the maximum per second closes
    // the rest, and max stops it at the current health.
    lost = std::max(now, now + (lost - now) * std::exp(-4 * seconds) - maximum * 0.02F * seconds);
    Show(*damage, lost);
}

}
