#pragma once

#include "base/engine/Component.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

namespace ui {
class Label;
class ProgressBar;
}

// A fighter's stamina. Updates itself, and turns red when stamina is low.
class StaminaBar : public Component {
public:
    // Without `onClick`, the button is hidden.
    void Init(const FighterPointer& fighter, const Delegate<>& onClick = {}, bool showLabel = true);
    void OnAction() { OnActionButton(); }
    // Also for bars outside this component.
    static void Show(ui::ProgressBar& bar, double stamina, std::int32_t most);
    static void Show(ui::ProgressBar& bar, ui::Label& number, double stamina, std::int32_t most);

    DESCRIBED(StaminaBar)

private:
    void UpdateBarInfo();

    Ref<ui::ProgressBar> bar;
    Ref<ui::Label> label;
    Ref<SceneObject> actionButton;

    FighterPointer target;
    Delegate<> OnActionButton;
};

}
