/*
 * Drives a health bar with artificial damage and recovery, without a fight. Hit only notes the
 * coming change; Tick applies it to the health, updates the bar and the numbers, and then plans a
 * recovery for the tick after.
 */
#include "client/fights/views/HealthBarTester.h"

#include "base/core/Format.h"
#include "base/engine/Application.h"
#include "base/ui/Label.h"
#include "base/ui/VekInput.h"
#include "client/fights/views/ArenaHealthBar.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(HealthBarTester, Component) {
    FIELDS(healthBar, numbers, startHealth, regenRatePerSecond, damageTaken, recoverableHealthLostPerDamage);
    HANDLERS(Hit);
}

void HealthBarTester::Started() {
    Application::Get().targetFrameRate = 60;
    const auto orUsual = [](float& value, float usual) { value = value > 0 ? value : usual; };
    orUsual(startHealth, 150);
    orUsual(regenRatePerSecond, 5);
    orUsual(damageTaken, 20);
    orUsual(recoverableHealthLostPerDamage, 7);
    currentHealth = recoverableHealth = startHealth;
    healthBar->Setup(startHealth, startHealth);
    constexpr double every = 2;
    // This shows the full health at once, since nextHealthChange is still 0; the repeated calls
    // start only after the first interval.
    Tick();
    CallRepeatedly({this, &HealthBarTester::Tick}, every, every);
}

void HealthBarTester::Tick() {
    currentHealth = std::clamp(currentHealth + nextHealthChange, 0.F, startHealth);
    healthBar->UpdateValue(currentHealth, recoverableHealth);
    numbers->SetText(Format("{0:0} of {1:0}, {2:0} can come back", currentHealth, startHealth, recoverableHealth));
    nextHealthChange = regenRatePerSecond;
}

void HealthBarTester::Hit() {
    // The minimum drops a planned recovery but keeps damage that is still waiting. With the
    // defaults, one hit turns 5 into -20 and a second makes it -40.
    nextHealthChange = std::min(nextHealthChange, 0.F) - damageTaken;
    recoverableHealth -= recoverableHealthLostPerDamage;
}

void HealthBarTester::Frame() {
    if (ui::VekInput::GetKeyUp(Key::D)) Hit();
}

}
