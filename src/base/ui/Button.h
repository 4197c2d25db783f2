#pragma once

#include "base/ui/EventTrigger.h"

namespace tolvex::ui {

// Answers a press at once with a small movement and, if it is told to wait, clicks when the movement back has ended.
class Button : public EventTrigger {
public:
    bool Interactable() const { return interactable; }
    void SetInteractable(bool value);

    // What moves and dims; by default the button's own object.
    Ref<SceneObject> target;
    float pressedScale = 0.96F;
    float pressDuration = 0.08F;
    float releaseDuration = 0.12F;
    // The click waits for the end of the release movement.
    bool waitsForRelease = false;
    float disabledAlpha = 0.4F;
    // Of its popup or page, the one that Enter presses.
    bool isMain = false;

    bool IsPressed() const { return pressed; }
    // Of its own object, when it does not answer a press.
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
