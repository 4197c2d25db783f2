#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"

namespace tolvex::ui {

// Draws its object to a place, fast at first and gently at the end.
class SpringPosition : public Component {
public:
    // Starts it anew on the object; a second call changes the aim.
    static SpringPosition* Begin(SceneObject& object, Vector3 target, float strength);

    Vector3 target;
    float strength = 10;
    bool worldSpace = false;
    bool ignoresTimeScale = true;
    Event<> onFinished;

    void Shown() override;
    void LateFrame() override;

    DESCRIBED(SpringPosition)

private:
    float threshold = 0;
};

// The part of the way that such a movement covers in this time.
float SpringStep(float strength, float seconds);

}
