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
    // Glides to a place beside the usual one. A widget that has just appeared starts there.
    void MoveAside(Vector2 by);
    const std::optional<Vector2>& Aside() const { return aside; }
    // Its usual place as seen from this position of the gym's camera, or a place at a part of its height above the target.
    std::optional<Vector2> SeenFrom(Vector3 camera, float height = 1) const;
    // The target if the widget is visible at this pixel, or else null.
    SceneObject* TargetAt(Vector2 pixel) const;

    void LateFrame() override;

    DESCRIBED(GymFollower)

private:
    Vector3 WholeAt(Vector3 place) const;
    void Glide();

    Ref<SceneObject> target;
    Vector3 above; // in metres
    std::optional<Vector2> aside;
    Vector2 shownAside;
};

}
