/*
 * Subscribes to notification types while its widget is shown and keeps a dot visible as long as at
 * least one of them has news. The waiting set holds the types with news; it starts empty at each
 * Shown and is refilled by the answers to the refresh requests. Owners without types call
 * RefreshNotificationShowState directly.
 */
#include "client/screens/views/RedDotComponent.h"

#include "base/engine/Template.h"
#include "base/ui/Area.h"
#include "client/foundation/FirstSteps.h"
#include "client/screens/NotificationManager.h"

namespace tolvex {

DESCRIBE(RedDotComponent, Component) {
    FIELDS(notificationsToListenFor);
    OPTIONAL_FIELDS(dot);
}

void RedDotComponent::Listen(std::vector<NotificationTypes> types) {
    const bool listens = ActiveAndEnabled();
    // Unsubscribes with the old list, which must happen before it is replaced.
    if (listens) Hidden();
    notificationsToListenFor = std::move(types);
    if (listens) Shown();
}

// The news may have been read elsewhere in the meantime. A dot without types is its owner's to show and hide.
void RedDotComponent::Shown() {
    waiting.clear();
    if (!notificationsToListenFor.empty()) RefreshNotificationShowState(false);
    for (const NotificationTypes type : notificationsToListenFor) {
        NotificationManager::Instance().SubscribeToNotifications(type, {this, &RedDotComponent::RefreshNotifications});
        // Requested after subscribing, so that the answer reaches this component.
        NotificationManager::Instance().RequestRefreshNotification(type);
    }
}

void RedDotComponent::Hidden() {
    auto* const manager = NotificationManager::TryInstance();
    for (const NotificationTypes type : notificationsToListenFor)
        if (manager) manager->UnsubscribeToNotifications(type, {this, &RedDotComponent::RefreshNotifications});
}

void RedDotComponent::RefreshNotifications(NotificationTypes type, bool shouldShow) {
    // Changes that arrive during the tutorial or onboarding are dropped, not stored for later.
    if (IsTutorialRunning() || IsOnboardingRunning()) return;
    if (shouldShow)
        waiting.insert(type);
    else
        waiting.erase(type);
    // With two types waiting, reading one leaves the dot on; it goes off with the second.
    RefreshNotificationShowState(!waiting.empty());
}

void RedDotComponent::RefreshNotificationShowState(bool shouldShow) {
    // Created only when first needed, then reused.
    if (shouldShow && !dot) dot = Template::Get("GUI/ScreenElements/MainElements/RedDot")->Make(&Object());
    if (dot) dot->SetActive(shouldShow);
}

const ui::Area* RedDotComponent::ShownDot() const {
    return dot && dot->ActiveSelf() ? dot->GetComponent<ui::Area>() : nullptr;
}

}
