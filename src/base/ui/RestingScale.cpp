/*
 * Picks the scale that layouts reckon with: 1 for unscaled or tweened objects, a button's own
 * resting scale, otherwise the current one.
 */
#include "base/ui/RestingScale.h"

#include "base/ui/Button.h"
#include "base/ui/TweenScale.h"

namespace tolvex::ui {

Vector3 RestingScale(const SceneObject& object) {
    const Vector3 now = object.LocalScale();
    const Vector3 none{1, 1, 1};
    if (now == none || object.GetComponent<TweenScale>()) return none;
    const auto* const button = object.GetComponent<Button>();
    return button ? button->RestingScale() : now;
}

}
