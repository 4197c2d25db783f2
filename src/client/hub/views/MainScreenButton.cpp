/*
 * Hides its object at the start if the tutorial or the onboarding is running.
 */
#include "client/hub/views/MainScreenButton.h"

#include "client/foundation/FirstSteps.h"

namespace tolvex {

DESCRIBE(MainScreenButton) {
    d.Base<Component>();
}

void MainScreenButton::Started() {
    if (IsTutorialRunning() || IsOnboardingRunning()) Object().SetActive(false);
}

}
