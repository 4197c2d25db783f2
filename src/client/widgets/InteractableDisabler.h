#pragma once

#include "base/engine/Component.h"

#include <optional>
#include <vector>

namespace tolvex {

// Disables and dims a widget and all its children for a while. For a single button, use Button::SetInteractable.
//   invite->Object().GetOrAddComponent<InteractableDisabler>()->SetInteractionEnabled(false);
class InteractableDisabler : public Component {
public:
    void SetInteractionEnabled(bool enabled);
    // The delay lets the widget still show the press.
    void DisableInteraction(float delaySeconds = 0);
    void EnableInteraction(std::optional<float> widgetAlpha = {});

    DESCRIBED(InteractableDisabler)

private:
    void Silence();
    void ShowIndicationAccessories(bool show);

    float disabledAlpha = 0.6F;
    bool enableAutomaticAlpha = true;
    std::vector<Ref<SceneObject>> indicationAccessories; // visible only while the widget is enabled

    bool interactionEnabled = true;
    std::vector<Ref<Component>> silenced;
};

}
