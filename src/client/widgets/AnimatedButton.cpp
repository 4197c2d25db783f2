#include "client/widgets/AnimatedButton.h"

#include "base/ui/Tween.h"

namespace tolvex {

DESCRIBE(AnimatedButton, ui::Button) {
    OPTIONAL_FIELDS(pop);
    FIELDS(popOnStart);
    HANDLERS(RePop);
}

void AnimatedButton::RePop() {
    if (!popOnStart || !pop) return;
    pop->SetAndApply(0);
    pop->PlayForward();
}

// Finish the pop animation first: a press moves the button from its rest position.
void AnimatedButton::OnPress(bool down) {
    if (down && pop && pop->Enabled()) pop->Finish();
    Button::OnPress(down);
}

}
