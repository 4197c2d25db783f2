#pragma once

#include "base/ui/Ink.h"
#include "base/ui/Tween.h"

namespace tolvex::ui {

// Animates the colour of its widget, but not the alpha.
class TweenColor : public Tween {
public:
    Ink from;
    Ink to;

    // Starts at the current value.
    static TweenColor* Begin(SceneObject& object, float duration, Color to);

    DESCRIBED(TweenColor)

protected:
    void Apply(float amount) override;
};

}
