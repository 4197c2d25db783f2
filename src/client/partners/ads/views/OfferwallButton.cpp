/*
 * Shows a button for the partners' offers while there are some and neither the tutorial nor the
 * onboarding is running.
 */
#include "client/partners/ads/views/OfferwallButton.h"

#include "client/foundation/FirstSteps.h"
#include "client/foundation/Service.h"
#include "client/partners/IAdvertisingService.h"

namespace tolvex {

DESCRIBE(OfferwallButton, Component) {
    FIELDS(offerwallPlacement);
    HANDLERS(Press);
}

void OfferwallButton::Created() {
    Service::Get<IAdvertisingService>().OnOfferwallAvailabilityStateChanged +=
        {this, &OfferwallButton::UpdateButtonState};
    // True only leaves the decision to the other conditions, which include the service's current
    // answer, so the button starts out right without waiting for an event.
    UpdateButtonState(true);
}

void OfferwallButton::UpdateButtonState(bool isOfferwallAvailable) {
    Object().SetActive(isOfferwallAvailable && !IsTutorialRunning() && !IsOnboardingRunning() &&
                       Service::Get<IAdvertisingService>().IsOfferwallAvailable());
}

void OfferwallButton::Press() {
    auto& advertising = Service::Get<IAdvertisingService>();
    // Asked again, because the offers may have run out since the button was last updated.
    if (advertising.IsOfferwallAvailable()) advertising.ShowOfferwall(offerwallPlacement);
}

}
