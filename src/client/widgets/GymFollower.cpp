/*
 * Projects a followed object from the gym's camera into the UI camera of the widget's own layer
 * and moves the widget there. LateFrame runs the steps: SeenFrom finds the usual place, WholeAt
 * clamps it if wanted, and the glided offset is added last, so it can carry the widget past the
 * clamped limits. Follow and MoveAside call LateFrame themselves, so a change shows at once.
 */
#include "client/widgets/GymFollower.h"

#include "base/engine/World.h"
#include "base/ui/UICamera.h"
#include "client/screens/ScreenHooks.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(GymFollower, Component) {}

void GymFollower::MoveAside(Vector2 by) {
    // The first offset is taken over without a glide. Later ones only move the goal that Glide
    // approaches.
    if (!aside) shownAside = by;
    aside = by;
    LateFrame();
}

void GymFollower::Glide() {
    constexpr float haste = 9;
    if (!aside || shownAside == *aside) return;
    // Makes the speed independent of the frame rate: at 60 frames per second, 1 - exp(-9 / 60)
    // covers about 14% of the remaining way per frame.
    const float share = 1 - std::exp(-haste * World::Current().GetTime().Delta());
    shownAside = Lerp(shownAside, *aside, share);
    // The approach alone would leave ever smaller remainders. Landing exactly lets the comparison
    // above end the glide.
    if ((shownAside - *aside).Length() < 0.5F) shownAside = *aside;
}

void GymFollower::Follow(const Ref<SceneObject>& followed, Vector3 aboveIt) {
    target = followed;
    above = aboveIt;
    LateFrame();
}

std::optional<Vector2> GymFollower::SeenFrom(Vector3 camera, float height) const {
    const Camera* const gym = GymCamera();
    const ui::UICamera* const own = ui::UICamera::For(Object().GetLayer());
    if (!target || !gym || !own) return std::nullopt;
    // Shifting the point the other way gives the view from the asked position without moving the
    // real camera.
    const Vector3 shift = camera - gym->Object().Position();
    const Vector3 seen = gym->WorldToViewport(target->Position() + above * height - shift);
    return own->ViewportToWorld({seen.x, seen.y, own->WorldToViewport(Object().Position()).z}).XY();
}

SceneObject* GymFollower::TargetAt(Vector2 pixel) const {
    const auto* const area = GetComponent<ui::Area>();
    const auto place = ui::UICamera::For(Object().GetLayer())->ToLocal(pixel, Object());
    return place && area->IsVisible() && area->LocalRect().Contains(*place) ? target.Get() : nullptr;
}

void GymFollower::LateFrame() {
    const Camera* const gym = GymCamera();
    const auto seen = gym ? SeenFrom(gym->Object().Position()) : std::nullopt;
    if (!seen) return;
    Glide();
    const float z = Object().Position().z;
    Vector3 place(*seen, z);
    if (staysWhole) place = WholeAt(place);
    place = place + Vector3(shownAside);
    if ((place - Object().Position()).Length() > 1e-5F) Object().SetPosition(place);
}

Vector3 GymFollower::WholeAt(Vector3 place) const {
    const Rect screen = ui::UICamera::For(Object().GetLayer())->WorldRect();
    const auto corners = GetComponent<ui::Area>()->WorldCorners();
    // Distances from the widget's position to its edges, so the clamping works wherever its pivot
    // lies.
    const Vector3 before = Object().Position() - corners[0];
    const Vector3 beyond = corners[2] - Object().Position();
    const float top = staysBelow ? staysBelow->WorldCorners()[0].y : screen.y + screen.height;
    place.y = std::clamp(place.y, screen.y + before.y, top - beyond.y);
    float left = screen.x;
    // Depends on the height, so y must be clamped first: a widget that stays below the area may
    // use the full width.
    if (keepsFree && place.y + beyond.y > keepsFree->WorldCorners()[0].y) left = keepsFree->WorldCorners()[2].x;
    place.x = std::clamp(place.x, left + before.x, screen.x + screen.width - beyond.x);
    return place;
}

}
