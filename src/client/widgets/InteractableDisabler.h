#pragma once

#include "base/engine/Component.h"

#include <optional>
#include <vector>

namespace tolvex {

// Makes its widget, with all that lies in it, deaf to the player for a while and dims it. For a single button
// Button::SetInteractable does the same.
//   invite->Object().GetOrAddComponent<InteractableDisabler>()->SetInteractionEnabled(false);
class InteractableDisabler : public Component {
public:
    void SetInteractionEnabled(bool enabled);
    // The widget may react for so long, so that what was pressed can still be seen.
    void DisableInteraction(float delaySeconds = 0);
    void EnableInteraction(std::optional<float> widgetAlpha = {});

    void LateFrame() override;

    DESCRIBED(InteractableDisabler)

private:
    void Silence();
    void ShowIndicationAccessories(bool show);

    float disabledAlpha = 0.6F;
    bool enableAutomaticAlpha = true;
    std::vector<Ref<SceneObject>> indicationAccessories; // seen only while it can be used

    bool interactionEnabled = true;
    std::vector<Ref<Component>> silenced;
    std::optional<float> previousAlpha; // while it is dimmed
};

}
