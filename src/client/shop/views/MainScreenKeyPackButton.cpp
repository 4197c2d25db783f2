/*
 * Shows or hides a button by the key pack controller's answer and by whether the tutorial or the
 * onboarding is running. Started ties Refresh to every event that can change this, and a return to
 * the main screen also requests a new status. A tap evaluates the conditions again before it opens
 * the popup.
 */
#include "client/shop/views/MainScreenKeyPackButton.h"

#include "client/foundation/FirstSteps.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/player/CohortsABTestingController.h"
#include "client/screens/ScreensManager.h"
#include "client/shop/KeyPackBreakdownController.h"

namespace tolvex {

DESCRIBE(MainScreenKeyPackButton, Component) {
    HANDLERS(OnClick);
}

void MainScreenKeyPackButton::Started() {
    KeyPackBreakdownController::Get().OnStatusUpdated += {this, &MainScreenKeyPackButton::Refresh};
    CohortsABTestingController::OnCohortsApplied() += {this, &MainScreenKeyPackButton::Refresh};
    MessageHub::Instance().Subscribe<QuestsUpdatedGM>({this, [this](const QuestsUpdatedGM&) { Refresh(); }});
    ScreensManager::Instance().currentScreenChanged += {this, [this](VekScreen_Type screen) {
                                                            if (screen == Screens::Main) AskAnew();
                                                        }};
    AskAnew();
}

// Called whenever the player returns to the hub.
void MainScreenKeyPackButton::AskAnew() {
    KeyPackBreakdownController::Get().RefreshStatus();
    // Uses the status known so far; OnStatusUpdated calls Refresh again when a newer one arrives.
    Refresh();
}

void MainScreenKeyPackButton::Refresh() {
    Object().SetActive(!IsTutorialRunning() && !IsOnboardingRunning() &&
                       KeyPackBreakdownController::Get().ShouldShowMainScreenShortcut());
}

void MainScreenKeyPackButton::OnClick() {
    Refresh(); // the vault may have closed since the hub opened
    // Refresh may just have hidden the button, and then the tap opens nothing.
    if (Object().ActiveSelf()) KeyPackBreakdownController::Get().ShowPopup();
}

}
