#include "client/widgets/TabElement.h"

#include "base/ui/Label.h"
#include "client/screens/RedDots.h"

namespace tolvex {

DESCRIBE(TabElement) {
    d.Base<Component>()
        .Field("title", &TabElement::title)
        .Field("selectionHighlights", &TabElement::selectionHighlights)
        .OptionalField("redDot", &TabElement::redDot)
        .Field("redDotNotificationsToListenFor", &TabElement::redDotNotificationsToListenFor)
        .Handler("OnClicked", &TabElement::OnClicked);
}

void TabElement::Init(int newId, const Delegate<TabElement&>& pressAction) {
    id = newId;
    tapAction = pressAction;
}

// Only the selected one looks different.
void TabElement::SetState(TabElementState newState) {
    if (newState == currentState) return;
    currentState = newState;
    const bool isSelected = newState == TabElementState::selected;
    selectionHighlights->SetActive(isSelected);
    title->SetColor(ui::Ink::Named(isSelected ? "text" : "secondary"));
}

const std::string& TabElement::GetTitle() const {
    return title->Text();
}

void TabElement::ChangeTitle(const std::string& text) {
    title->SetText(text);
}

void TabElement::ToggleRedDot(bool active) {
    if (redDot) redDot->SetActive(active);
}

// What was new may have been read elsewhere meanwhile.
void TabElement::Shown() {
    if (redDotNotificationsToListenFor.empty()) return;
    activeRedDots.clear();
    ToggleRedDot(false);
    for (const NotificationTypes type : redDotNotificationsToListenFor)
        SubscribeToNotification(type, {this, &TabElement::HandleNotification});
}

void TabElement::Hidden() {
    for (const NotificationTypes type : redDotNotificationsToListenFor)
        UnsubscribeFromNotification(type, {this, &TabElement::HandleNotification});
}

void TabElement::SetupRedDotsListeners(std::vector<NotificationTypes> notificationTypes) {
    if (ActiveAndEnabled()) Hidden();
    redDotNotificationsToListenFor = std::move(notificationTypes);
    ToggleRedDot(false);
    if (ActiveAndEnabled()) Shown();
}

void TabElement::HandleNotification(NotificationTypes type, bool active) {
    if (active)
        activeRedDots.insert(type);
    else
        activeRedDots.erase(type);
    ToggleRedDot(!activeRedDots.empty());
}

}
