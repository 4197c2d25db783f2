/*
 * Begin starts from the local scale reached so far, even during an earlier animation, and Apply
 * writes the blend back to the object.
 */
#include "base/ui/TweenScale.h"

namespace tolvex::ui {

DESCRIBE(TweenScale, Tween) {
    FIELDS(from, to);
}

TweenScale* TweenScale::Begin(SceneObject& object, float duration, Vector3 to) {
    auto* tween = object.GetOrAddComponent<TweenScale>();
    tween->from = object.LocalScale();
    tween->to = to;
    tween->duration = duration;
    tween->Restart();
    return tween;
}

void TweenScale::Apply(float amount) {
    Object().SetLocalScale(Lerp(from, to, amount));
}

}
