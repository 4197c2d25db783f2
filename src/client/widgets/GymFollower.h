#pragma once

#include "base/engine/Component.h"
#include "base/ui/Area.h"

#include <optional>

namespace tolvex {

// Keeps a widget over a moving target in the gym.
class GymFollower : public Component {
public:
    void Follow(const Ref<SceneObject>& followed, Vector3 aboveIt = {});
    // Stops at the screen's edge instead of being cut off.
    bool staysWhole = false;
    // Moves to the right of this area instead of covering it.
    Ref<ui::Area> keepsFree;
    Ref<ui::Area> staysBelow;
    // Glides aside by this much. A widget that has just appeared starts there.
    void MoveAside(Vector2 by);
    // The way from its position to where it would be without that if the gym's camera were here, in world coordinates.
    Vector2 WayHome(Vector3 camera) const;

    void LateFrame() override;

    DESCRIBED(GymFollower)

private:
    // The target's position as seen by the gym's camera after this shift.
    std::optional<Vector2> SeenAfter(Vector3 shift) const;
    Vector3 WholeAt(Vector3 place) const;
    void Glide();

    Ref<SceneObject> target;
    Vector3 above; // in metres
    std::optional<Vector2> aside;
    Vector2 shownAside;
};

}
