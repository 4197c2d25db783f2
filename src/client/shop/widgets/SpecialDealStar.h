#pragma once

#include "base/engine/Component.h"
#include "shared/enums/IapDiscountType.h"

namespace tolvex {

namespace ui {
class Label;
}

// What makes a product a good deal, in a few signs: "−60 %", "5× value", or a star for the best one of all. Hidden where nothing does.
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
