#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Keeps a widget over somebody or something in the gym, wherever that goes and the camera looks.
class GymFollower : public Component {
public:
    void Follow(const Ref<SceneObject>& followed, Vector3 aboveIt = {});
    // At the edge of the screen it stops rather than leave it in part.
    bool staysWhole = false;

    void LateFrame() override;

    DESCRIBED(GymFollower)

private:
    Ref<SceneObject> target;
    Vector3 above; // in metres
};

}
