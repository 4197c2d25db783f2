#pragma once

#include "client/widgets/GymFollower.h"

#include <string>

namespace tolvex {

namespace ui {
class Label;
}

// Points at somebody or something in the gym that the player should tap, wherever it goes.
class OnboardingTapHighlight : public GymFollower {
public:
    void Init(const Ref<SceneObject>& highlightTarget, const std::string& highlightDescription, bool labelOverHead);

    DESCRIBED(OnboardingTapHighlight)

private:
    Ref<ui::Label> descriptionLabel;
    Vector3 labelOverHeadPosition{0, 110, 0};
    Vector3 labelBelowInFrontOfPosition{0, -110, 0};
};

}
