#pragma once

#include "client/widgets/AnimatedButton.h"

namespace tolvex {

class ParticleEffect;

// A button for what must not happen twice: after a click it rests for a moment, or until the answer is there. It glows
// while it is pressed and while it waits, and sparks when it is clicked.
class AdvancedButton : public AnimatedButton {
public:
    // The answer is there; only with `shouldAutomaticallyRelease` off.
    void ManualRelease();
    // In place, so that its neighbours stay where they are.
    void Show() { SetVisible(true); }
    void Hide() { SetVisible(false); }

    void Hidden() override;
    void OnPress(bool down) override;
    void OnClick() override;
    void OnHover(bool over) override;

    DESCRIBED(AdvancedButton)

private:
    void SetVisible(bool visible);
    bool IsResting() const;
    void Glow(bool on);

    Ref<ui::Tween> pressFeedback;
    Ref<ParticleEffect> releaseFeedback;
    float coolDown = 0.3F;
    bool shouldAutomaticallyRelease = true;
    bool waits = false;
    double restsUntil = 0;
};

}
