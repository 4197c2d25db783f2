/*
 * Moves a factor between 0 and 1 over the duration, shapes it and hands the result to Apply. Play
 * and Restart enable the component, and Frame advances it until Finish disables it, which looping
 * and swinging tweens don't reach by themselves. Clearing the started flag makes the next frame
 * count the delay anew.
 */
#include "base/ui/Tween.h"

#include "base/engine/World.h"

#include <algorithm>
#include <cmath>

namespace tolvex::ui {

DESCRIBE(Tween, Component) {
    FIELDS(style, method, curve, duration, delay, ignoresTimeScale);
    d.Field("finished", &Tween::onFinished);
    HANDLERS(PlayForward, PlayReverse, Toggle, ResetToBeginning);
}

float Tween::Shaped(float at) const {
    if (!curve.empty()) {
        // The points must be sorted by x. Between (0, 0) and (1, 1), 0.25 gives about 0.16.
        const auto next = std::ranges::find_if(curve, [at](Vector2 place) { return place.x >= at; });
        if (next == curve.begin()) return next->y;
        if (next == curve.end()) return curve.back().y;
        const Vector2 before = *std::prev(next);
        const float t = (at - before.x) / std::max(next->x - before.x, 1e-6F);
        return Lerp(before.y, next->y, t * t * (3 - 2 * t));
    }
    switch (method) {
    case TweenMethod::Linear:
        return at;
    case TweenMethod::EaseIn:
        return 1 - std::cos(at * Pi / 2);
    case TweenMethod::EaseOut:
        return std::sin(at * Pi / 2);
    case TweenMethod::EaseInOut:
        return (1 - std::cos(at * Pi)) / 2;
    case TweenMethod::Overshoot: {
        constexpr float pull = 1.70158F;
        const float left = at - 1;
        // Passes the target and returns: halfway it is already at about 1.09.
        return 1 + left * left * ((pull + 1) * left + pull);
    }
    }
    return at;
}

void Tween::SetFactor(float value) {
    factor = std::clamp(value, 0.F, 1.F);
}

void Tween::SetAndApply(float value) {
    SetFactor(value);
    Apply(Shaped(factor));
}

void Tween::Play(bool forwards) {
    forward = forwards;
    if (!Enabled()) {
        started = false;
        SetEnabled(true);
    }
    Apply(Shaped(factor));
}

void Tween::Toggle() {
    Play(factor == 0 || !forward);
}

void Tween::ResetToBeginning() {
    started = false;
    SetAndApply(forward ? 0 : 1);
}

void Tween::Restart() {
    forward = true;
    started = false;
    factor = 0;
    SetEnabled(true);
}

void Tween::Finish() {
    SetAndApply(forward ? 1 : 0);
    // Disabled before the event, so that a handler can play it again.
    SetEnabled(false);
    onFinished.Raise();
}

// Otherwise a new object would appear for one frame as it is at the end of the tween.
void Tween::Started() {
    Apply(Shaped(factor));
}

void Tween::Shown() {
    started = false;
}

void Tween::Frame() {
    const Time& time = World::Current().GetTime();
    const double now = ignoresTimeScale ? time.RealNow() : time.Now();
    float step = ignoresTimeScale ? time.RealDelta() : time.Delta();
    if (!started) {
        started = true;
        startsAt = now + delay - step;
        Apply(Shaped(factor)); // shows the initial value during the delay
    }
    // Only time after the delay counts. With a delay of 0.05 and steps of 0.02, the third frame
    // advances by 0.01.
    step = std::min(step, static_cast<float>(now - startsAt));
    if (step < 0) return;
    factor += (forward ? 1 : -1) * (duration > 0 ? step / duration : 1);

    if (style == TweenStyle::Loop) {
        factor -= std::floor(factor);
    } else if (style == TweenStyle::PingPong) {
        // Mirrors the excess: 1.2 becomes 0.8 and -0.1 becomes 0.1, each with the direction
        // reversed.
        const float round = factor - 2 * std::floor(factor / 2);
        if (round > 1) forward = !forward;
        factor = round > 1 ? 2 - round : round;
    } else if (forward ? factor >= 1 : factor <= 0) {
        return Finish();
    }
    Apply(Shaped(std::clamp(factor, 0.F, 1.F)));
}

}
