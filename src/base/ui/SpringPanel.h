#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"

namespace tolvex::ui {

// Moves the content of a panel to a place while the view stays where it is.
class SpringPanel : public Component {
public:
    // Starts it anew on the panel's object; a second call changes the aim.
    static SpringPanel* Begin(SceneObject& panel, Vector3 target, float strength);
    static void Stop(SceneObject& panel);

    Vector3 target;
    float strength = 10;
    Event<> onFinished;

    void LateFrame() override;
};

}
