#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"

#include <vector>

namespace tolvex::ui {

ENUMERATION(TweenStyle, std::int32_t, Once = 0, Loop = 1, PingPong = 2);
ENUMERATION(TweenMethod, std::int32_t, Linear = 0, EaseIn = 1, EaseOut = 2, EaseInOut = 3, Overshoot = 6);

// Animates a property of its object from one value to another and back. It runs while it is enabled: use `enabled:
// false` in templates to start it from code.
class Tween : public Component {
public:
    TweenStyle style = TweenStyle::Once;
    TweenMethod method = TweenMethod::EaseOut;
    // Points (time, value) that replace the method, both from 0 to 1.
    std::vector<Vector2> curve;
    float duration = 0.2F;
    float delay = 0;
    bool ignoresTimeScale = true;
    Event<> onFinished;

    // The progress, from 0 at the start to 1 at the end.
    float Factor() const { return factor; }
    void SetFactor(float value);
    // Sets the progress and shows its value at once.
    void SetAndApply(float value);

    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }
    void Play(bool forward);
    // Reverses the direction; at the start it plays forwards.
    void Toggle();
    bool IsForward() const { return forward; }
    // Returns to the start of the current direction and shows it.
    void ResetToBeginning();
    // Jumps to the end of the current direction and finishes.
    void Finish();

    void Started() override;
    void Shown() override;
    void Frame() override;

    DESCRIBED(Tween)

protected:
    virtual void Apply(float amount) = 0;
    // For tweens that start from code at the current value.
    void Restart();

private:
    float Shaped(float at) const;

    float factor = 0;
    bool forward = true;
    bool started = false;
    double startsAt = 0;
};

}
