/*
 * Shows the fight pass button only while the player may use it, and animates it after that has
 * changed. Updates of the user or of the unlocks lead to RefreshActive, which compares the new
 * state with the last one. On a change it subscribes AnimateButton to closing popups, and
 * AnimateButton unsubscribes itself once the right popup has closed.
 */
#include "client/events/views/FightPassMainButton.h"

#include "base/ui/MultiTweener.h"
#include "client/foundation/FirstSteps.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

DESCRIBE(FightPassMainButton, Component) {
    FIELDS(unlockFX);
}

void FightPassMainButton::Created() {
    UserController::OnUserUnlocksUpdated() += {this, &FightPassMainButton::RefreshActive};
    UserController::OnUserUpdated() += {this, [this](UserData&) { RefreshActive(); }};
    RefreshActive();
}

void FightPassMainButton::RefreshActive() {
    // The order matters: the unlocks are asked for only once there is user data.
    const bool isOpen = UserController::HasUserData() && !IsTutorialRunning() && !IsOnboardingRunning() &&
                        UserController::UserUnlocks().IsUnlocked(Unlocks::ProfessionalLeague);
    Object().SetActive(isOpen);
    // Empty on the first call, so a button that is open from the start isn't animated.
    if (featureUnlockedPreviously && *featureUnlockedPreviously != isOpen) {
        const Delegate<PopupPanel&> closed(this, &FightPassMainButton::AnimateButton);
        // Removing the delegate first keeps a single subscription, even if the state changes twice
        // before the popup closes.
        PopupSystem::Instance().OnPopupClosed -= closed;
        PopupSystem::Instance().OnPopupClosed += closed;
    }
    featureUnlockedPreviously = isOpen;
}

// The pass is unlocked while a chapter popup covers this button, so the animation waits until the popup closes.
void FightPassMainButton::AnimateButton(PopupPanel& closedPopup) {
    if (closedPopup.Object().Name() != "ManagerJourneyProgressPopup") return;
    PopupSystem::Instance().OnPopupClosed -= {this, &FightPassMainButton::AnimateButton};
    unlockFX->ResetAll();
    unlockFX->TweenAllForward();
}

}
