#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"

namespace tolvex::ui {

// Moves the content of a panel to a position while the view stays in place.
class SpringPanel : public Component {
public:
    // Starts the movement on the panel's object; another call changes the target.
    static SpringPanel* Begin(SceneObject& panel, Vector3 target, float strength);
    static void Stop(SceneObject& panel);

    Vector3 target;
    float strength = 10;
    Event<> onFinished;

    void LateFrame() override;
};

}
