/*
 * Begin and Apply blend Euler angles and convert to a quaternion last, so 0 to 360 degrees turns a
 * full circle instead of standing still.
 */
#include "base/ui/TweenRotation.h"

namespace tolvex::ui {

DESCRIBE(TweenRotation, Tween) {
    FIELDS(from, to);
}

TweenRotation* TweenRotation::Begin(SceneObject& object, float duration, Vector3 to) {
    auto* tween = object.GetOrAddComponent<TweenRotation>();
    tween->from = object.LocalRotation().ToEuler();
    tween->to = to;
    tween->duration = duration;
    tween->Restart();
    return tween;
}

void TweenRotation::Apply(float amount) {
    Object().SetLocalRotation(Quaternion::FromEuler(Lerp(from, to, amount)));
}

}
