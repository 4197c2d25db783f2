#pragma once

#include "base/engine/Component.h"
#include "shared/enums/IapDiscountType.h"

namespace tolvex {

namespace ui {
class Label;
}

// A short label for a good deal: "−60 %", "5× value", or a star for the best deal of all. Hidden for other products.
class SpecialDealStar : public Component {
public:
    void Init(IapDiscountType dealType, double value);

    DESCRIBED(SpecialDealStar)

private:
    Ref<ui::Label> what;
    Ref<SceneObject> ofValue;
    Ref<SceneObject> sign;
    Ref<SceneObject> best;
};

}
