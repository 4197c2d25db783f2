#pragma once

#include "client/widgets/GymFollower.h"

#include <string>

namespace tolvex {

namespace ui {
class Label;
}

// Marks a target in the gym that the player should tap, and follows it. Hidden when the target is behind a button or
// off the screen.
class OnboardingTapHighlight : public GymFollower {
public:
    void Init(const Ref<SceneObject>& highlightTarget, const std::string& highlightDescription);
    bool IsInReach() const { return IsFree(0, 0); }

    void LateFrame() override;

    DESCRIBED(OnboardingTapHighlight)

private:
    bool IsFree(float x, float y) const; // whether only the gym is visible at this place, relative to the centre
    float WholeNear(float half) const;
    void PlaceWords();

    Ref<ui::Label> descriptionLabel;
};

}
