#include "client/screens/views/NavigationScreenElement.h"

#include "base/ui/Button.h"

namespace tolvex {

DESCRIBE(NavigationScreenElement) {
    d.Base<Component>()
        .Field("screenNavigateTo", &NavigationScreenElement::screenNavigateTo)
        .Field("highlightOffset", &NavigationScreenElement::highlightOffset)
        .Field("questIDGate", &NavigationScreenElement::questIDGate)
        .Field("zoomEffect", &NavigationScreenElement::zoomEffect)
        .Field("QuestAction", &NavigationScreenElement::QuestAction)
        .Field("shouldUseParticles", &NavigationScreenElement::shouldUseParticles);
}

void NavigationScreenElement::DisableGatingInteraction() {
    auto* button = GetComponent<ui::Button>();
    if (!button || !button->Interactable()) return;
    isGated = true;
    button->SetInteractable(false);
}

// A button that somebody else has shut stays shut.
void NavigationScreenElement::EnableGatingInteraction() {
    if (!std::exchange(isGated, false)) return;
    if (auto* button = GetComponent<ui::Button>()) button->SetInteractable(true);
}

}
