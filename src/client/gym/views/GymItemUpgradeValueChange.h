#pragma once

#include "base/ui/Label.h"

namespace tolvex {

// One line of what an upgrade changes: the old value and the new one.
class GymItemUpgradeValueChange : public Component {
public:
    // Hidden when nothing changes. `format` is given the number: "{0}%".
    void Set(const std::string& name, double oldValue, double newValue, const std::string& format = "{0}",
             bool lessIsPositive = false);
    // What stays the same is one plain number.
    void SetAlways(const std::string& name, double oldValue, double newValue);
    void Hide() { Object().SetActive(false); }

    DESCRIBED(GymItemUpgradeValueChange)

private:
    Ref<ui::Label> abilityNameLabel;
    Ref<ui::Label> oldValueLabel;
    Ref<SceneObject> arrow;
    Ref<ui::Label> newValueLabel;
};

}
