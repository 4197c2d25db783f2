#include "client/widgets/GymFollower.h"

#include "base/ui/UICamera.h"
#include "client/screens/ScreenHooks.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(GymFollower, Component) {}

void GymFollower::Follow(const Ref<SceneObject>& followed, Vector3 aboveIt) {
    target = followed;
    above = aboveIt;
    LateFrame();
}

// Follows the target's position as seen by the gym's camera.
void GymFollower::LateFrame() {
    const Camera* const gym = GymCamera();
    const ui::UICamera* const own = ui::UICamera::For(Object().GetLayer());
    if (!target || !gym || !own) return;
    const Vector3 seen = gym->WorldToViewport(target->Position() + above);
    const float z = Object().Position().z;
    Vector3 place = own->ViewportToWorld({seen.x, seen.y, own->WorldToViewport(Object().Position()).z});
    if (staysWhole) place = WholeAt(place);
    if ((Vector3(place.x, place.y, z) - Object().Position()).Length() > 1e-5F)
        Object().SetPosition({place.x, place.y, z});
}

Vector3 GymFollower::WholeAt(Vector3 place) const {
    const Rect screen = ui::UICamera::For(Object().GetLayer())->WorldRect();
    const auto corners = GetComponent<ui::Area>()->WorldCorners();
    const Vector3 before = Object().Position() - corners[0];
    const Vector3 beyond = corners[2] - Object().Position();
    const float top = staysBelow ? staysBelow->WorldCorners()[0].y : screen.y + screen.height;
    place.y = std::clamp(place.y, screen.y + before.y, top - beyond.y);
    float left = screen.x;
    if (keepsFree && place.y + beyond.y > keepsFree->WorldCorners()[0].y) left = keepsFree->WorldCorners()[2].x;
    place.x = std::clamp(place.x, left + before.x, screen.x + screen.width - beyond.x);
    return place;
}

}
