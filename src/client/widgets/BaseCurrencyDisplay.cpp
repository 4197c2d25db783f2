#include "client/widgets/BaseCurrencyDisplay.h"

#include "base/ui/Tween.h"

namespace tolvex {

DESCRIBE(BaseCurrencyDisplay, Component) {
    OPTIONAL_FIELDS(alphaTweener);
}

void BaseCurrencyDisplay::Blink() {
    if (!alphaTweener) return;
    alphaTweener->SetAndApply(0);
    alphaTweener->PlayForward();
}

}
