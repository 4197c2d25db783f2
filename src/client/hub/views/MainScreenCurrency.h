#pragma once

#include "base/engine/Component.h"

#include <cstdint>

namespace tolvex {

class NumberLerper;

// One amount in the hub's top bar. A new one runs there from the old one, and whatever tweens lie below play once.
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
    Ref<SceneObject> plusButton; // leads to buying more
    Ref<SceneObject> smoke;
    std::int32_t rawValue = 0;
};

}
