#pragma once

#include "base/ui/Label.h"

namespace tolvex {

// One changed value of an upgrade: old and new.
class GymItemUpgradeValueChange : public Component {
public:
    // Hidden if the value doesn't change. `format` receives the number: "{0}%".
    void Set(const std::string& name, double oldValue, double newValue, const std::string& format = "{0}");
    // The text and the increase or decrease, if there is one: "240 +10".
    static std::string WithDifference(const std::string& text, double oldValue, double newValue);
    // Shows the old value with the difference.
    void SetDifference(const std::string& name, double oldValue, double newValue);
    void Hide() { Object().SetActive(false); }

    DESCRIBED(GymItemUpgradeValueChange)

private:
    Ref<ui::Label> abilityNameLabel;
    Ref<ui::Label> oldValueLabel;
    Ref<SceneObject> arrow;
    Ref<ui::Label> newValueLabel;
};

}
