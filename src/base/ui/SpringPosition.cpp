/*
 * Eases an object towards a target by covering a share of the remaining distance in each late
 * frame. Begin resets and enables the component; LateFrame disables it on arrival and then raises
 * the event.
 */
#include "base/ui/SpringPosition.h"

#include "base/engine/World.h"

#include <cmath>

namespace tolvex::ui {

DESCRIBE(SpringPosition) {
    d.Base<Component>()
        .Field("target", &SpringPosition::target)
        .Field("strength", &SpringPosition::strength)
        .Field("worldSpace", &SpringPosition::worldSpace)
        .Field("finished", &SpringPosition::onFinished);
}

float SpringStep(float strength, float seconds) {
    // The exponential makes the result independent of the frame rate: two steps of half the time
    // cover as much as one whole step.
    return 1 - std::exp(-strength * seconds);
}

SpringPosition* SpringPosition::Begin(SceneObject& object, Vector3 target, float strength) {
    auto* spring = object.GetOrAddComponent<SpringPosition>();
    spring->target = target;
    spring->strength = strength;
    spring->onFinished.Clear();
    spring->threshold = 0;
    spring->SetEnabled(true);
    return spring;
}

void SpringPosition::Shown() {
    threshold = 0;
}

void SpringPosition::LateFrame() {
    const Time& time = World::Current().GetTime();
    const Vector3 now = worldSpace ? Object().Position() : Object().LocalPosition();
    const float distance = (target - now).Length();
    // Zero means not measured yet. The first frame sets the tolerance to a thousandth of the way,
    // so 200 units end within 0.2.
    if (threshold == 0) threshold = distance * 0.001F;
    const bool arrived = distance <= threshold;
    const float step = arrived ? 1 : SpringStep(strength, ignoresTimeScale ? time.RealDelta() : time.Delta());
    // The easing alone would not quite reach the target, so the last step sets it exactly.
    const Vector3 next = arrived ? target : Lerp(now, target, step);
    if (worldSpace)
        Object().SetPosition(next);
    else
        Object().SetLocalPosition(next);
    if (!arrived) return;
    SetEnabled(false);
    onFinished.Raise();
}

}
