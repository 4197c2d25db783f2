#include "client/widgets/BaseCurrencyDisplay.h"

#include "base/ui/Tween.h"

namespace tolvex {

DESCRIBE(BaseCurrencyDisplay) {
    d.Base<Component>().OptionalField("alphaTweener", &BaseCurrencyDisplay::alphaTweener);
}

void BaseCurrencyDisplay::Blink() {
    if (!alphaTweener) return;
    alphaTweener->SetAndApply(0);
    alphaTweener->PlayForward();
}

}
