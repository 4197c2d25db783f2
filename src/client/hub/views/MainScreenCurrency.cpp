/*
 * Shows one amount and remembers it in rawValue, the starting point of the next count. SetValue
 * either writes the label at once or lets it count while Animate replays the tweens and the smoke.
 */
#include "client/hub/views/MainScreenCurrency.h"

#include "base/ui/Tween.h"
#include "client/foundation/FirstSteps.h"
#include "client/widgets/NumberLerper.h"

namespace tolvex {

namespace {

constexpr double SmokeSeconds = 3;

}

DESCRIBE(MainScreenCurrency, Component) {
    d.Field("value", &MainScreenCurrency::rawValue);
    FIELDS(valueLabel);
    OPTIONAL_FIELDS(plusButton, smoke);
}

void MainScreenCurrency::Created() {
    valueLabel->SetInstantValue(rawValue);
}

void MainScreenCurrency::Shown() {
    if (plusButton) plusButton->SetActive(!IsTutorialRunning() && !IsOnboardingRunning());
}

void MainScreenCurrency::SetValue(std::int32_t value, bool shouldAnimate) {
    if (shouldAnimate && value == rawValue) return;
    if (shouldAnimate) {
        Animate();
        valueLabel->StartLerp(rawValue, value);
    } else {
        valueLabel->SetInstantValue(value);
    }
    // Stored last, because the count above still needs the old amount.
    rawValue = value;
}

void MainScreenCurrency::Animate() {
    for (ui::Tween* tween : Object().GetComponentsInChildren<ui::Tween>()) {
        // Rewinding first lets a tween that has already run play again.
        tween->SetAndApply(0);
        tween->PlayForward();
    }
    if (!smoke) return;
    smoke->SetActive(true);
    // Restarts the delay: with a second change after two seconds, the first call would otherwise
    // end the new smoke after only one.
    CancelCall({this, &MainScreenCurrency::DisableParticles});
    CallLater({this, &MainScreenCurrency::DisableParticles}, SmokeSeconds);
}

void MainScreenCurrency::DisableParticles() {
    if (smoke) smoke->SetActive(false);
}

}
