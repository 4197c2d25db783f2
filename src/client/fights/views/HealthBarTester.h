#pragma once

#include "base/engine/Component.h"

namespace tolvex {

class ArenaHealthBar;
namespace ui {
class Label;
}

// The health bar of the cage, by itself: it fills again every two seconds, and a press on D hits.
class HealthBarTester : public Component {
public:
    // Values of 0 or less are as usual.
    float startHealth = 0;
    float regenRatePerSecond = 0; // more at each tick
    float damageTaken = 0;
    float recoverableHealthLostPerDamage = 0;

    // Seen at the next tick. Several add up, and nothing grows back then.
    void Hit();

    void Started() override;
    void Frame() override;

    DESCRIBED(HealthBarTester)

private:
    void Tick();

    Ref<ArenaHealthBar> healthBar;
    Ref<ui::Label> numbers;
    float currentHealth = 0;
    float recoverableHealth = 0;
    float nextHealthChange = 0;
};

}
