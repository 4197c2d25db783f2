#pragma once

#include "base/ui/Tween.h"

namespace tolvex::ui {

// Animates the rotation of its object around x, y and z, in degrees.
class TweenRotation : public Tween {
public:
    Vector3 from;
    Vector3 to;

    // Starts at the current value.
    static TweenRotation* Begin(SceneObject& object, float duration, Vector3 to);

    DESCRIBED(TweenRotation)

protected:
    void Apply(float amount) override;
};

}
