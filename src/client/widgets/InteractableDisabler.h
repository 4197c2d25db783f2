#pragma once

#include "base/engine/Component.h"

#include <vector>

namespace tolvex {

// Disables and dims a widget and all its children for a while. For a single button, use Button::SetInteractable.
//   invite->Object().GetOrAddComponent<InteractableDisabler>()->SetInteractionEnabled(false);
class InteractableDisabler : public Component {
public:
    void SetInteractionEnabled(bool enabled);

    DESCRIBED(InteractableDisabler)

private:
    void Disable();
    void Enable();

    float disabledAlpha = 0.6F;

    bool interactionEnabled = true;
    std::vector<Ref<Component>> silenced;
};

}
