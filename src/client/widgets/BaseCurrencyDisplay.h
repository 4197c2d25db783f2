#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class Tween;
}

// What displays of one and of several amounts have in common.
class BaseCurrencyDisplay : public Component {
public:
    DESCRIBED(BaseCurrencyDisplay)

protected:
    void Blink();

    bool hideOnZero = false;
    bool addPlus = false;
    Ref<ui::Tween> alphaTweener;
};

}
