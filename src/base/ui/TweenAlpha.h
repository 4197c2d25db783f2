#pragma once

#include "base/ui/Tween.h"

namespace tolvex::ui {

// Animates the alpha of its widget or panel.
class TweenAlpha : public Tween {
public:
    float from = 0;
    float to = 1;

    // Starts at the current value.
    static TweenAlpha* Begin(SceneObject& object, float duration, float to);

    DESCRIBED(TweenAlpha)

protected:
    void Apply(float amount) override;
};

}
