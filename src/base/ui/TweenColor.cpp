/*
 * Begin starts from the widget's present colour, or a default one without a widget; Apply blends
 * both colours but keeps the widget's current alpha, so another tween can change that meanwhile.
 */
#include "base/ui/TweenColor.h"

#include "base/ui/Widget.h"

namespace tolvex::ui {

DESCRIBE(TweenColor, Tween) {
    FIELDS(from, to);
}

TweenColor* TweenColor::Begin(SceneObject& object, float duration, Color to) {
    auto* tween = object.GetOrAddComponent<TweenColor>();
    const auto* widget = object.GetComponent<Widget>();
    tween->from = widget ? widget->Color() : Color();
    tween->to = to;
    tween->duration = duration;
    tween->Restart();
    return tween;
}

void TweenColor::Apply(float amount) {
    if (auto* widget = GetComponent<Widget>()) widget->SetColor(Lerp(from, to, amount).WithAlpha(widget->Alpha()));
}

}
