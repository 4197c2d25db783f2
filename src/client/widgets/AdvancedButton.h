#pragma once

#include "client/widgets/AnimatedButton.h"

namespace tolvex {

// A button that prevents double clicks: after a click, it is disabled for a moment or until the response arrives. It
// glows while pressed and waiting.
class AdvancedButton : public AnimatedButton {
public:
    // Call when the response has arrived; only needed if `shouldAutomaticallyRelease` is off.
    void ManualRelease();
    // Keeps its space, so that its neighbours don't move.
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
    float coolDown = 0.3F;
    bool shouldAutomaticallyRelease = true;
    bool waits = false;
    double restsUntil = 0;
};

}
