#pragma once

#include "base/ui/Tween.h"

namespace tolvex::ui {

// The angles of its object around x, y and z, in degrees.
class TweenRotation : public Tween {
public:
    Vector3 from;
    Vector3 to;

    // From what it is now.
    static TweenRotation* Begin(SceneObject& object, float duration, Vector3 to);

    DESCRIBED(TweenRotation)

protected:
    void Apply(float amount) override;
};

}
