/*
 * Begin takes the Area's present alpha as the start, or 1 without an Area; Apply then writes each
 * blend to the Area and does nothing if there is none.
 */
#include "base/ui/TweenAlpha.h"

#include "base/ui/Area.h"

namespace tolvex::ui {

DESCRIBE(TweenAlpha, Tween) {
    FIELDS(from, to);
}

TweenAlpha* TweenAlpha::Begin(SceneObject& object, float duration, float to) {
    auto* tween = object.GetOrAddComponent<TweenAlpha>();
    const auto* area = object.GetComponent<Area>();
    tween->from = area ? area->Alpha() : 1;
    tween->to = to;
    tween->duration = duration;
    tween->Restart();
    return tween;
}

void TweenAlpha::Apply(float amount) {
    if (auto* area = GetComponent<Area>()) area->SetAlpha(Lerp(from, to, amount));
}

}
