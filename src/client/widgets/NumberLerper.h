#pragma once

#include "base/engine/Component.h"

#include <cstdint>

namespace tolvex {

namespace ui {
class Label;
}

// Animates a label's number to its new value. It always ends at that value, even if hidden early.
class NumberLerper : public Component {
public:
    void SetInstantValue(std::int32_t value) { SetInstantValueWithMax(value, 0); }
    // Example: "3 / 10".
    void SetInstantValueWithMax(std::int32_t value, std::int32_t max);
    void StartLerp(std::int32_t before, std::int32_t after, std::int32_t maxValue = 0);
    // Stops at the current number.
    void StopLerp() { isRunning = false; }
    // The shown number, or the target of the animation.
    std::int32_t Value() const { return numberAfterLerp; }

    void Hidden() override;
    void Frame() override;

    DESCRIBED(NumberLerper)

private:
    void Write(double value);

    Ref<ui::Label> numberLabel;
    float duration = 1;
    float initialDelay = 0;

    std::int32_t numberBeforeLerp = 0;
    std::int32_t numberAfterLerp = 0;
    std::int32_t maximum = 0;
    float progress = 0; // in seconds; negative while it waits
    bool isRunning = false;
};

}
