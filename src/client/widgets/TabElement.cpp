#include "client/widgets/TabElement.h"

#include "base/ui/Label.h"
#include "client/screens/views/RedDotComponent.h"

namespace tolvex {

DESCRIBE(TabElement, Component) {
    FIELDS(title, selectionHighlights);
    HANDLERS(OnClicked);
}

void TabElement::Init(int newId, const Delegate<TabElement&>& pressAction) {
    id = newId;
    tapAction = pressAction;
}

// Only the selected state looks different.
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

void TabElement::SetupRedDotsListeners(std::vector<NotificationTypes> notificationTypes) {
    if (auto* const dot = GetComponent<RedDotComponent>()) dot->Listen(std::move(notificationTypes));
}

void TabElement::ToggleRedDot(bool isShown) {
    if (auto* const dot = GetComponent<RedDotComponent>()) dot->RefreshNotificationShowState(isShown);
}

const ui::Area* TabElement::ShownRedDot() const {
    const auto* const dot = GetComponent<RedDotComponent>();
    return dot ? dot->ShownDot() : nullptr;
}

}
