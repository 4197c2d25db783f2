#pragma once

#include "base/ui/Tween.h"

namespace tolvex::ui {

// The place of its object in its parent.
class TweenPosition : public Tween {
public:
    Vector3 from;
    Vector3 to;

    // From what it is now.
    static TweenPosition* Begin(SceneObject& object, float duration, Vector3 to);

    DESCRIBED(TweenPosition)

protected:
    void Apply(float amount) override;
};

}
