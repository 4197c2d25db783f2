#pragma once

#include "base/ui/Area.h"

namespace tolvex {

// Beside the kit's HealthBar: what somebody has, what he has just lost, and what he can still win back.
class ArenaHealthBar : public Component {
public:
    // Full at `maxValue`.
    void Setup(float maxValue, float current);
    // What was lost stays visible for a moment, unless it is set at once.
    void UpdateValue(float current, float recoverable, bool atOnce = false);

    void Frame() override;

    DESCRIBED(ArenaHealthBar)

private:
    void Show(ui::Area& part, float value) const;

    Ref<ui::Area> health, damage, recoverable;
    float maximum = 1;
    float now = 0;
    float lost = 0; // as it is shown
    float delay = 0;
};

}
