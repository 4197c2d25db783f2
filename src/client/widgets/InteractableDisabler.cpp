/*
 * Switches off the pointer listeners in a widget and its children, dims it, and later switches the
 * same ones on again. The silenced list carries them from Disable to Enable.
 */
#include "client/widgets/InteractableDisabler.h"

#include "base/ui/Area.h"
#include "base/ui/PointerListener.h"

namespace tolvex {

DESCRIBE(InteractableDisabler, Component) {
    FIELDS(disabledAlpha);
}

void InteractableDisabler::SetInteractionEnabled(bool enabled) {
    // Repeating the same value does nothing, so children added while disabled are not silenced by
    // a second call.
    if (std::exchange(interactionEnabled, enabled) == enabled) return;
    if (enabled)
        Enable();
    else
        Disable();
}

void InteractableDisabler::Disable() {
    for (Component* const component : Object().GetComponentsInChildren<Component>(Inactive::Include)) {
        // Listeners that are already off must stay out of the list, or Enable would switch them
        // on.
        if (!component->Enabled() || !dynamic_cast<ui::PointerListener*>(component)) continue;
        component->SetEnabled(false);
        silenced.emplace_back(component);
    }
    if (auto* const area = GetComponent<ui::Area>()) area->SetDimming(disabledAlpha);
}

void InteractableDisabler::Enable() {
    for (const Ref<Component>& component : std::exchange(silenced, {}))
        if (component) component->SetEnabled(true);
    if (auto* const area = GetComponent<ui::Area>()) area->SetDimming(1);
}

}
