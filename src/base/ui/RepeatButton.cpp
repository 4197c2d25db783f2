/*
 * Counts down real time in Frame while the button is pressed. Whenever the time runs out, Step
 * stores the number of steps before it raises onClick, so that handlers can read it. A key goes
 * through OnPress like a pointer, and Frame releases it once the key is up.
 */
#include "base/ui/RepeatButton.h"

#include "base/core/Process.h"
#include "base/engine/World.h"

#include <algorithm>

namespace tolvex::ui {

namespace {

constexpr float Shortening = 0.9F;
constexpr float ShortestInterval = 0.01F; // shorter intervals mean every frame
constexpr float FirstPace = 0.5F;
constexpr float PaceGrowth = 4; // steps per click, gained each second
constexpr float MostSteps = 50;

}

DESCRIBE(RepeatButton, Button) {
    FIELDS(startInterval);
}

void RepeatButton::Step(int count) {
    steps = count;
    onClick.RaiseEach();
}

void RepeatButton::OnPress(bool down) {
    // Read before the base class handles the press. A second press while held doesn't restart the
    // pace.
    const bool begins = down && !IsPressed() && Interactable();
    Button::OnPress(down);
    if (!begins) return;
    untilNext = interval = startInterval;
    pace = FirstPace;
    Step(1);
}

void RepeatButton::Frame() {
    if (key != Key::None && !Process::Get<Input>().IsDown(key)) {
        key = Key::None;
        OnPress(false);
    }
    Button::Frame();
    if (!IsPressed()) return;
    const float seconds = World::Current().GetTime().RealDelta();
    // After 2 seconds the pace is 0.5 + 4 * 2 = 8.5, so a click counts for 8 steps.
    pace = std::min(pace + PaceGrowth * seconds, MostSteps);
    untilNext -= seconds;
    if (untilNext > 0) return;
    // 0.25 seconds become 0.225, then 0.2025. Below 0.01 the interval is 0, and each further frame
    // clicks.
    interval *= Shortening;
    if (interval < ShortestInterval) interval = 0;
    untilNext = interval;
    Step(std::max(static_cast<int>(pace), 1));
}

bool RepeatButton::OnKey(Key pressed) {
    if (!Interactable() || (pressed != Key::Enter && pressed != Key::Space)) return false;
    key = pressed;
    OnPress(true);
    return true;
}

}
