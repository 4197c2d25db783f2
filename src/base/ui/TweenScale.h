#pragma once

#include "base/ui/Tween.h"

namespace tolvex::ui {

// Animates the scale of its object.
class TweenScale : public Tween {
public:
    Vector3 from{1, 1, 1};
    Vector3 to{1, 1, 1};

    // Starts at the current value.
    static TweenScale* Begin(SceneObject& object, float duration, Vector3 to);

    DESCRIBED(TweenScale)

protected:
    void Apply(float amount) override;
};

}
