#pragma once

#include "base/ui/Label.h"

namespace tolvex {

// One line of what an upgrade changes: the old value and the new one.
class GymItemUpgradeValueChange : public Component {
public:
    // Hidden when nothing changes. `format` is given the number: "{0}%".
    void Set(const std::string& name, double oldValue, double newValue, const std::string& format = "{0}",
             bool lessIsPositive = false);
    void Hide() { Object().SetActive(false); }

    DESCRIBED(GymItemUpgradeValueChange)

private:
    Ref<ui::Label> abilityNameLabel;
    Ref<ui::Label> oldValueLabel;
    Ref<ui::Label> newValueLabel;
};

}
