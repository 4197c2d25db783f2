/*
 * Begin reuses a tween that the object already has, so a call during a motion redirects it from
 * the position reached so far.
 */
#include "base/ui/TweenPosition.h"

namespace tolvex::ui {

DESCRIBE(TweenPosition, Tween) {
    FIELDS(from, to);
}

TweenPosition* TweenPosition::Begin(SceneObject& object, float duration, Vector3 to) {
    auto* tween = object.GetOrAddComponent<TweenPosition>();
    tween->from = object.LocalPosition();
    tween->to = to;
    tween->duration = duration;
    tween->Restart();
    return tween;
}

void TweenPosition::Apply(float amount) {
    Object().SetLocalPosition(Lerp(from, to, amount));
}

}
