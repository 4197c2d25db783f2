/*
 * A button that rests after a click, for a set time and, if it isn't released automatically, until
 * ManualRelease is called. Presses and clicks are ignored meanwhile. The glow follows the press,
 * or stays on while the button waits.
 */
#include "client/widgets/AdvancedButton.h"

#include "base/engine/World.h"
#include "base/ui/TouchArea.h"
#include "base/ui/Tween.h"

namespace tolvex {

DESCRIBE(AdvancedButton, AnimatedButton) {
    OPTIONAL_FIELDS(pressFeedback);
    FIELDS(coolDown, shouldAutomaticallyRelease);
    HANDLERS(ManualRelease);
}

bool AdvancedButton::IsResting() const {
    return waits || World::Current().GetTime().RealNow() < restsUntil;
}

void AdvancedButton::Glow(bool on) {
    if (pressFeedback) pressFeedback->Play(on);
}

void AdvancedButton::OnPress(bool down) {
    if (!Interactable() || IsResting()) return;
    AnimatedButton::OnPress(down);
    Glow(down);
}

void AdvancedButton::OnHover(bool over) {
    if (!over && !waits) Glow(false);
    AnimatedButton::OnHover(over);
}

void AdvancedButton::OnClick() {
    if (!Interactable() || IsResting()) return;
    // The rest is set before the base class handles the click: if that leads straight to
    // ManualRelease, setting `waits` afterwards would lock the button again.
    restsUntil = World::Current().GetTime().RealNow() + coolDown;
    waits = !shouldAutomaticallyRelease;
    if (waits) Glow(true);
    AnimatedButton::OnClick();
}

void AdvancedButton::ManualRelease() {
    // The cooldown still counts: with a click at 10, a cooldown of 2 and a release at 11, the
    // button rests until 12.
    waits = false;
    Glow(false);
}

void AdvancedButton::Hidden() {
    AnimatedButton::Hidden();
    waits = false;
    restsUntil = 0;
    if (pressFeedback) pressFeedback->SetAndApply(0);
}

void AdvancedButton::SetVisible(bool visible) {
    GetComponent<ui::TouchArea>()->SetEnabled(visible);
    if (pop) pop->Play(visible);
}

}
