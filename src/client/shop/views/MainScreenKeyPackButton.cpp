#include "client/shop/views/MainScreenKeyPackButton.h"

#include "client/foundation/FirstSteps.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/shop/KeyPackBreakdownController.h"

namespace tolvex {

DESCRIBE(MainScreenKeyPackButton) {
    d.Base<Component>().Handler("OnClick", &MainScreenKeyPackButton::OnClick);
}

void MainScreenKeyPackButton::Started() {
    auto& vault = KeyPackBreakdownController::Get();
    vault.OnStatusUpdated += {this, &MainScreenKeyPackButton::Refresh};
    MessageHub::Instance().Subscribe<QuestsUpdatedGM>({this, [this](const QuestsUpdatedGM&) { Refresh(); }});
    vault.RefreshStatus();
    Refresh();
}

void MainScreenKeyPackButton::Refresh() {
    Object().SetActive(!IsTutorialRunning() && !IsOnboardingRunning() &&
                       KeyPackBreakdownController::Get().ShouldShowMainScreenShortcut());
}

void MainScreenKeyPackButton::OnClick() {
    KeyPackBreakdownController::Get().ShowPopup();
}

}
