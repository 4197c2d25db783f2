#include "client/hub/views/MainScreenButton.h"

#include "base/engine/Template.h"
#include "client/foundation/FirstSteps.h"
#include "client/screens/RedDots.h"

namespace tolvex {

DESCRIBE(MainScreenButton) {
    d.Base<Component>()
        .Field("notificationsToListenFor", &MainScreenButton::notificationsToListenFor)
        .Field("shouldHideOnTutorial", &MainScreenButton::shouldHideOnTutorial);
}

void MainScreenButton::Started() {
    if (shouldHideOnTutorial && (IsTutorialRunning() || IsOnboardingRunning())) Object().SetActive(false);
}

void MainScreenButton::Shown() {
    for (const NotificationTypes type : notificationsToListenFor)
        SubscribeToNotification(type, {this, &MainScreenButton::ToggleNotification});
}

void MainScreenButton::Hidden() {
    for (const NotificationTypes type : notificationsToListenFor)
        UnsubscribeFromNotification(type, {this, &MainScreenButton::ToggleNotification});
}

void MainScreenButton::ToggleNotification(NotificationTypes type, bool shouldShow) {
    if (shouldShow)
        activeRedDots.insert(type);
    else
        activeRedDots.erase(type);
    DisplayNewContent();
}

void MainScreenButton::DisplayNewContent() {
    if (activeRedDots.empty()) {
        if (notificationRedDot) notificationRedDot->Destroy();
    } else if (!notificationRedDot) {
        notificationRedDot = Template::Get("GUI/ScreenElements/MainElements/RedDot")->Make(&Object());
    }
}

}
