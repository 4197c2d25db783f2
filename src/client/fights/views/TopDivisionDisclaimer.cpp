/*
 * A tap reverses the direction last asked for, even before the tween has ended, while Shown
 * applies the value 1 at once, without playing the tween.
 */
#include "client/fights/views/TopDivisionDisclaimer.h"

namespace tolvex {

DESCRIBE(TopDivisionDisclaimer, Component) {
    FIELDS(scaleTweener);
    HANDLERS(OnClick);
}

void TopDivisionDisclaimer::Show() {
    showing = true;
    scaleTweener->PlayForward();
}

void TopDivisionDisclaimer::Hide() {
    showing = false;
    scaleTweener->PlayReverse();
}

void TopDivisionDisclaimer::Shown() {
    showing = true;
    scaleTweener->SetAndApply(1);
}

void TopDivisionDisclaimer::OnClick() {
    if (showing)
        Hide();
    else
        Show();
}

}
