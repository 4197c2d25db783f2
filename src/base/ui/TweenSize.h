#pragma once

#include "base/ui/Tween.h"

namespace tolvex::ui {

// The width and height of its widget or panel.
class TweenSize : public Tween {
public:
    Vector2 from;
    Vector2 to;

    // From what it is now.
    static TweenSize* Begin(SceneObject& object, float duration, Vector2 to);

    DESCRIBED(TweenSize)

protected:
    void Apply(float amount) override;
};

}
