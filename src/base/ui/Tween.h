#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"

#include <vector>

namespace tolvex::ui {

ENUMERATION(TweenStyle, std::int32_t, Once = 0, Loop = 1, PingPong = 2);
ENUMERATION(TweenMethod, std::int32_t, Linear = 0, EaseIn = 1, EaseOut = 2, EaseInOut = 3, BounceIn = 4, BounceOut = 5,
            Overshoot = 6);

// Moves something of its object from one value to another and back. It runs while it is enabled: a template that wants it
// to wait for its call says `enabled: false`.
class Tween : public Component {
public:
    TweenStyle style = TweenStyle::Once;
    TweenMethod method = TweenMethod::EaseOut;
    // Places (time, value) that take the place of the method, both from 0 to 1.
    std::vector<Vector2> curve;
    float duration = 0.2F;
    float delay = 0;
    bool ignoresTimeScale = true;
    Event<> onFinished;

    // How far it is, from 0 at the start to 1 at the end.
    float Factor() const { return factor; }
    void SetFactor(float value);
    // Sets it and shows its value at once.
    void SetAndApply(float value);

    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }
    void Play(bool forward);
    // Turns round; at the start it plays forwards.
    void Toggle();
    bool IsForward() const { return forward; }
    // Back to the start of its direction, and showing it.
    void ResetToBeginning();
    // To the end of its direction, and done.
    void Finish();

    void Shown() override;
    void Frame() override;

    DESCRIBED(Tween)

protected:
    virtual void Apply(float amount) = 0;
    // Those that are begun from code start where things are.
    void Restart();

private:
    float Shaped(float at) const;

    float factor = 0;
    bool forward = true;
    bool started = false;
    double startsAt = 0;
};

}
