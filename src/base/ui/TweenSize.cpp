/*
 * Begin starts from the Area's present size, or a default Vector2 without an Area; Apply looks the
 * Area up each time and sets the blended size if it finds one.
 */
#include "base/ui/TweenSize.h"

#include "base/ui/Area.h"

namespace tolvex::ui {

DESCRIBE(TweenSize) {
    d.Base<Tween>().Field("from", &TweenSize::from).Field("to", &TweenSize::to);
}

TweenSize* TweenSize::Begin(SceneObject& object, float duration, Vector2 to) {
    auto* tween = object.GetOrAddComponent<TweenSize>();
    const auto* area = object.GetComponent<Area>();
    tween->from = area ? area->Size() : Vector2();
    tween->to = to;
    tween->duration = duration;
    tween->Restart();
    return tween;
}

void TweenSize::Apply(float amount) {
    if (auto* area = GetComponent<Area>()) area->SetSize(Lerp(from, to, amount));
}

}
