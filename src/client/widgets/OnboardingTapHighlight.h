#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

namespace ui {
class Label;
}

// Points at somebody or something in the gym that the player should tap, wherever it goes.
class OnboardingTapHighlight : public Component {
public:
    void Init(const Ref<SceneObject>& highlightTarget, const std::string& highlightDescription, bool labelOverHead);

    void LateFrame() override;

    DESCRIBED(OnboardingTapHighlight)

private:
    Ref<SceneObject> target;
    Ref<ui::Label> descriptionLabel;
    Vector3 labelOverHeadPosition{0, 110, 0};
    Vector3 labelBelowInFrontOfPosition{0, -110, 0};
};

}
