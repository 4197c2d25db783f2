#pragma once

#include "base/ui/EventTrigger.h"

namespace tolvex::ui {

// Shows a short animation when pressed and, if `waitsForRelease` is set, clicks when the release animation has ended.
class Button : public EventTrigger {
public:
    bool Interactable() const { return interactable; }
    void SetInteractable(bool value);

    // The object to animate and dim; by default the button's own.
    Ref<SceneObject> target;
    float pressedScale = 0.96F;
    float pressDuration = 0.08F;
    float releaseDuration = 0.12F;
    // Delays the click until the release animation has ended.
    bool waitsForRelease = false;
    float disabledAlpha = 0.4F;
    // The next step in its popup or page, which the guide marks.
    bool isMain = false;

    bool IsPressed() const { return pressed; }
    // The scale of its object when it isn't pressed.
    Vector3 RestingScale() const;

    void Created() override;
    void Hidden() override;
    void Frame() override;
    void OnHover(bool over) override;
    void OnPress(bool down) override;
    void OnClick() override;
    void OnDoubleClick() override;
    bool OnKey(Key key) override;
    bool TakesKeys() const override { return interactable; }

    DESCRIBED(Button)

private:
    void Show(float amount);

    bool interactable = true;
    bool pressed = false;
    bool clickWaits = false;
    float movement = 0; // 0 at rest, 1 pressed
    Vector3 restingScale;
};

}
