/*
 * Connects a button to the screen it opens, and locks or unlocks that button for gating. Created
 * wires the press to Open, which asks the current screen for permission before it closes anything.
 */
#include "client/screens/views/NavigationScreenElement.h"

#include "base/ui/Button.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

DESCRIBE(NavigationScreenElement, Component) {
    FIELDS(opens, replacesPage, screenNavigateTo, questIDGate, QuestAction);
}

void NavigationScreenElement::Created() {
    // NotReady means no target: the press isn't wired, and screenNavigateTo keeps its own value.
    if (opens == Screens::NotReady) return;
    screenNavigateTo = opens;
    if (auto* button = GetComponent<ui::Button>()) button->onClick += {this, &NavigationScreenElement::Open};
}

void NavigationScreenElement::Open() {
    ScreensManager& screens = ScreensManager::Instance();
    const VekScreen* from = screens.CurrentScreen();
    if (from && !from->MayLeave()) return;
    // Copied first, because hiding the popup runs its close callback, which could destroy this
    // element.
    const VekScreen_Type screen = opens;
    if (auto* const popup = Object().GetComponentInParent<PopupPanel>()) popup->Hide(); // it would cover the screen
    if (replacesPage) screens.CloseCurrentBundleScreens();
    screens.Open(screen);
}

void NavigationScreenElement::DisableGatingInteraction() {
    auto* button = GetComponent<ui::Button>();
    if (!button || !button->Interactable()) return;
    // Set only when this call did the disabling, so EnableGatingInteraction knows whether it may
    // undo it.
    isGated = true;
    button->SetInteractable(false);
}

// Doesn't enable a button that other code has disabled.
void NavigationScreenElement::EnableGatingInteraction() {
    if (!std::exchange(isGated, false)) return;
    if (auto* button = GetComponent<ui::Button>()) button->SetInteractable(true);
}

}
