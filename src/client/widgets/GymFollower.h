#pragma once

#include "base/engine/Component.h"
#include "base/ui/Area.h"

namespace tolvex {

// Keeps a widget over somebody or something in the gym, wherever that goes and the camera looks.
class GymFollower : public Component {
public:
    void Follow(const Ref<SceneObject>& followed, Vector3 aboveIt = {});
    // At the edge of the screen it stops rather than leave it in part.
    bool staysWhole = false;
    // It goes to the right of this rather than lie over it.
    Ref<ui::Area> keepsFree;

    void LateFrame() override;

    DESCRIBED(GymFollower)

private:
    Vector3 WholeAt(Vector3 place) const;

    Ref<SceneObject> target;
    Vector3 above; // in metres
};

}
