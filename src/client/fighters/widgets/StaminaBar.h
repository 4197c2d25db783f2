#pragma once

#include "base/engine/Component.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

namespace ui {
class Label;
class ProgressBar;
}

// A fighter's strength. It follows him, and turns red when little is left.
class StaminaBar : public Component {
public:
    // Without `onClick` there is no button beside it.
    void Init(const FighterPointer& fighter, const Delegate<>& onClick = {}, bool showLabel = true);
    void OnAction() { OnActionButton(); }
    // For bars that stand by themselves, too.
    static void Show(ui::ProgressBar& bar, double stamina, std::int32_t most, bool warns = true);

    DESCRIBED(StaminaBar)

private:
    void UpdateBarInfo();

    Ref<ui::ProgressBar> bar;
    Ref<ui::Label> label;
    Ref<SceneObject> actionButton;
    bool shouldWarnOnLowStamina = true;

    FighterPointer target;
    Delegate<> OnActionButton;
};

}
