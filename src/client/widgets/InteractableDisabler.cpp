#include "client/widgets/InteractableDisabler.h"

#include "base/ui/Area.h"
#include "base/ui/PointerListener.h"

namespace tolvex {

DESCRIBE(InteractableDisabler) {
    d.Base<Component>()
        .Field("disabledAlpha", &InteractableDisabler::disabledAlpha)
        .Field("enableAutomaticAlpha", &InteractableDisabler::enableAutomaticAlpha)
        .Field("indicationAccessories", &InteractableDisabler::indicationAccessories);
}

void InteractableDisabler::SetInteractionEnabled(bool enabled) {
    if (enabled)
        EnableInteraction();
    else
        DisableInteraction();
}

void InteractableDisabler::DisableInteraction(float delaySeconds) {
    if (!std::exchange(interactionEnabled, false)) return;
    ShowIndicationAccessories(false);
    if (delaySeconds > 0)
        CallLater({this, &InteractableDisabler::Silence}, delaySeconds);
    else
        Silence();
}

void InteractableDisabler::Silence() {
    for (Component* const component : Object().GetComponentsInChildren<Component>(Inactive::Include)) {
        if (!component->Enabled() || !dynamic_cast<ui::PointerListener*>(component)) continue;
        component->SetEnabled(false);
        silenced.emplace_back(component);
    }
    if (auto* const area = GetComponent<ui::Area>(); area && enableAutomaticAlpha) area->SetDimming(disabledAlpha);
}

void InteractableDisabler::EnableInteraction(std::optional<float> widgetAlpha) {
    if (std::exchange(interactionEnabled, true)) return;
    CancelCall({this, &InteractableDisabler::Silence});
    ShowIndicationAccessories(true);
    for (const Ref<Component>& component : std::exchange(silenced, {}))
        if (component) component->SetEnabled(true);
    auto* const area = GetComponent<ui::Area>();
    if (!area) return;
    if (enableAutomaticAlpha) area->SetDimming(1);
    if (widgetAlpha) area->SetAlpha(*widgetAlpha);
}

void InteractableDisabler::ShowIndicationAccessories(bool show) {
    for (const Ref<SceneObject>& accessory : indicationAccessories)
        if (accessory) accessory->SetActive(show);
}

}
