/*
 * Adds a press animation, a disabled state and delayed clicks to EventTrigger. Input sets
 * `pressed`; Frame moves `movement` towards 1 or 0 in real time, and Show scales the target from
 * `restingScale` by it. A click that waits for the release is passed on once `movement` is back at
 * 0.
 */
#include "base/ui/Button.h"

#include "base/engine/World.h"
#include "base/ui/Area.h"

#include <algorithm>

namespace tolvex::ui {

DESCRIBE(Button, EventTrigger) {
    OPTIONAL_FIELDS(target);
    FIELDS(interactable, pressedScale, pressDuration, releaseDuration, waitsForRelease, disabledAlpha, isMain);
}

void Button::Created() {
    EventTrigger::Created();
    if (!target) target = &Object();
    restingScale = target->LocalScale();
    if (!interactable) {
        // SetInteractable returns early for an unchanged value, so the flag is turned on first to
        // make the disabled look apply.
        interactable = true;
        SetInteractable(false);
    }
}

void Button::SetInteractable(bool value) {
    if (value == interactable) return;
    interactable = value;
    if (!target) return;
    if (!value) {
        // A click that still waits must not fire after the button is disabled.
        pressed = clickWaits = false;
        if (movement != 0) Show(0);
    }
    if (auto* area = target->GetComponent<Area>()) area->SetDimming(value ? 1 : disabledAlpha);
}

Vector3 Button::RestingScale() const {
    // During the animation the object's own scale is temporary, so the stored one counts.
    return movement != 0 && target == &Object() ? restingScale : Object().LocalScale();
}

void Button::Show(float amount) {
    movement = amount;
    // With a pressed scale of 0.9, an amount of 0.5 gives 0.95 times the resting scale.
    if (target) target->SetLocalScale(restingScale * Lerp(1, pressedScale, movement));
}

void Button::Hidden() {
    pressed = clickWaits = false;
    if (movement != 0) Show(0);
}

void Button::Frame() {
    const float aim = pressed ? 1 : 0;
    if (movement != aim) {
        const float duration = pressed ? pressDuration : releaseDuration;
        // With a duration of 0.1 and a frame of 0.02 seconds, the step is 0.2. A duration of 0
        // jumps to the end.
        const float step = duration > 0 ? World::Current().GetTime().RealDelta() / duration : 1;
        Show(pressed ? std::min(movement + step, 1.F) : std::max(movement - step, 0.F));
    }
    if (movement == 0 && clickWaits) {
        // Cleared before the call, so that a click caused by a handler can wait in turn.
        clickWaits = false;
        EventTrigger::OnClick();
    }
}

void Button::OnHover(bool over) {
    if (!over) pressed = false;
    EventTrigger::OnHover(over);
}

void Button::OnPress(bool down) {
    if (!interactable) return;
    // Read only at rest: during a movement the scale is already changed and would wrongly become
    // the resting one.
    if (down && !pressed && movement == 0 && target) restingScale = target->LocalScale();
    pressed = down;
    EventTrigger::OnPress(down);
}

void Button::OnClick() {
    if (!interactable) return;
    if (waitsForRelease)
        clickWaits = true;
    else
        EventTrigger::OnClick();
}

void Button::OnDoubleClick() {
    if (interactable) EventTrigger::OnDoubleClick();
}

bool Button::OnKey(Key key) {
    if (!interactable || (key != Key::Enter && key != Key::Space)) return false;
    // `pressed` stays false, so Frame plays the release from here, and a waiting click follows at
    // its end.
    Show(1);
    OnClick();
    return true;
}

}
