/*
 * Turns the tightness of a hold into a health bar of 100, so level 65 leaves 35, and rocks the bar
 * from side to side as the rest shrinks.
 */
#include "client/fights/views/ArenaSubmissionBar.h"

#include "base/engine/World.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(ArenaSubmissionBar, ArenaHealthBar) {}

namespace {

constexpr float full = 100;

}

void ArenaSubmissionBar::Init() {
    left = 1;
    Setup(full, full);
}

void ArenaSubmissionBar::ChangeSubmission(std::uint8_t level) {
    const float margin = std::max(full - static_cast<float>(level), 0.F);
    left = margin / full;
    UpdateValue(margin, margin);
}

void ArenaSubmissionBar::Frame() {
    ArenaHealthBar::Frame();
    constexpr float calm = 0.7F; // above this value, the bar doesn't shake
    constexpr float most = 1.6F; // degrees
    constexpr float quick = 55;
    // At 0.35 left, halfway from 0.7 to empty, this gives 1 - cos(45 degrees) = 0.29, or a swing
    // of 0.47 degrees; an empty bar stands still.
    const float danger = left > 0 ? 1 - std::cos(std::clamp((calm - left) / calm, 0.F, 1.F) * Pi / 2) : 0;
    const auto now = static_cast<float>(World::Current().GetTime().Now());
    Object().SetLocalRotation(Quaternion::FromAxis({0, 0, 1}, most * danger * std::sin(now * quick)));
}

}
