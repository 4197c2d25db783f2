#pragma once

#include "base/engine/Component.h"

namespace tolvex {

class ArenaHealthBar;
namespace ui {
class Label;
}

// Tests the health bar of the cage: it recovers every two seconds, and the D key deals damage.
class HealthBarTester : public Component {
public:
    // Values of 0 or less use the defaults.
    float startHealth = 0;
    float regenRatePerSecond = 0; // added at each tick
    float damageTaken = 0;
    float recoverableHealthLostPerDamage = 0;

    // Applied at the next tick. Several hits add up and replace the recovery.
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
