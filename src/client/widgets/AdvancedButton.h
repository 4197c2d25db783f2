#pragma once

#include "client/widgets/AnimatedButton.h"

namespace tolvex {

class ParticleEffect;

// A button for what must not happen twice: after a click it rests for a moment. It glows while it is pressed, sparks when
// it is clicked, and may stay down until the answer is there.
class AdvancedButton : public AnimatedButton {
public:
    // Lets it up when `shouldAutomaticallyRelease` is off.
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

    Ref<ui::Tween> pressFeedback;
    Ref<ParticleEffect> releaseFeedback;
    float coolDown = 0.3F;
    bool shouldAutomaticallyRelease = true;
    double restsUntil = 0;
};

}
