#pragma once

#include "client/widgets/GymFollower.h"

#include <string>

namespace tolvex {

namespace ui {
class Label;
}

// Points at somebody or something in the gym that the player should tap, wherever it goes. Behind a button and beside the
// screen it is not seen.
class OnboardingTapHighlight : public GymFollower {
public:
    void Init(const Ref<SceneObject>& highlightTarget, const std::string& highlightDescription);
    bool IsInReach() const { return IsFree(0); }

    void LateFrame() override;

    DESCRIBED(OnboardingTapHighlight)

private:
    bool IsFree(float x) const; // in view, and of anything but the gym, so far to the right of its middle
    void PlaceWords();

    Ref<ui::Label> descriptionLabel;
};

}
