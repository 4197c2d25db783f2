#pragma once

#include "base/ui/Ink.h"
#include "base/ui/Tween.h"

namespace tolvex::ui {

// The colour of its widget, whose alpha stays.
class TweenColor : public Tween {
public:
    Ink from;
    Ink to;

    // From what it is now.
    static TweenColor* Begin(SceneObject& object, float duration, Color to);

    DESCRIBED(TweenColor)

protected:
    void Apply(float amount) override;
};

}
