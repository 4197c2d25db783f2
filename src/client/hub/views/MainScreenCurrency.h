#pragma once

#include "base/engine/Component.h"

#include <cstdint>

namespace tolvex {

class NumberLerper;

// One currency in the hub's top bar. A change counts up or down from the old value and plays all tweens below this
// object once.
class MainScreenCurrency : public Component {
public:
    std::int32_t Value() const { return rawValue; }
    void SetValue(std::int32_t value, bool shouldAnimate);
    void Animate();
    void DisableParticles();

    void Created() override;
    void Shown() override;

    DESCRIBED(MainScreenCurrency)

private:
    Ref<NumberLerper> valueLabel;
    Ref<SceneObject> plusButton; // opens the shop for this currency
    Ref<SceneObject> smoke;
    std::int32_t rawValue = 0;
};

}
