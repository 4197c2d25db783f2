#pragma once

#include "base/ui/Area.h"

namespace tolvex {

// Used with the kit's HealthBar: shows the current health, the latest loss, and the health that can recover.
class ArenaHealthBar : public Component {
public:
    // Full at `maxValue`.
    void Setup(float maxValue, float current);
    // A loss stays visible for a moment, unless `atOnce` is set.
    void UpdateValue(float current, float recoverable, bool atOnce = false);

    void Frame() override;

    DESCRIBED(ArenaHealthBar)

private:
    void Show(ui::Area& part, float value) const;

    Ref<ui::Area> health, damage, recoverable;
    float maximum = 1;
    float now = 0;
    float lost = 0; // as currently shown
    float delay = 0;
};

}
