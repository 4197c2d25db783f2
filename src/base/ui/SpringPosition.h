#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"

namespace tolvex::ui {

// Moves its object to a position, first fast and then slowly.
class SpringPosition : public Component {
public:
    // Starts the movement; another call changes the target.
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

// The share of the remaining distance that is covered in this time.
float SpringStep(float strength, float seconds);

}
