#include "client/widgets/GymFollower.h"

#include "base/ui/UICamera.h"
#include "client/screens/ScreenHooks.h"

namespace tolvex {

DESCRIBE(GymFollower) {
    d.Base<Component>();
}

void GymFollower::Follow(const Ref<SceneObject>& followed, Vector3 aboveIt) {
    target = followed;
    above = aboveIt;
    LateFrame();
}

// Its place on the screen is where the gym's camera sees the target.
void GymFollower::LateFrame() {
    const Camera* const gym = GymCamera();
    const ui::UICamera* const own = ui::UICamera::For(Object().GetLayer());
    if (!target || !gym || !own) return;
    const Vector3 seen = gym->WorldToViewport(target->Position() + above);
    const float z = Object().Position().z;
    const Vector3 place = own->ViewportToWorld({seen.x, seen.y, own->WorldToViewport(Object().Position()).z});
    if ((Vector3(place.x, place.y, z) - Object().Position()).Length() > 1e-5F)
        Object().SetPosition({place.x, place.y, z});
}

}
