#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class Tween;
}

// Common base of displays for one and for several amounts.
class BaseCurrencyDisplay : public Component {
public:
    DESCRIBED(BaseCurrencyDisplay)

protected:
    void Blink();

    Ref<ui::Tween> alphaTweener;
};

}
