#pragma once

#include "base/ui/Tween.h"

namespace tolvex::ui {

// Animates the local position of its object.
class TweenPosition : public Tween {
public:
    Vector3 from;
    Vector3 to;

    // Starts at the current value.
    static TweenPosition* Begin(SceneObject& object, float duration, Vector3 to);

    DESCRIBED(TweenPosition)

protected:
    void Apply(float amount) override;
};

}
