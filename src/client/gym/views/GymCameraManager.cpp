/*
 * Keeps the camera on a line along its viewing direction, with the zoom as the position on that
 * line, and lets the player shift it sideways within limits. Frame first handles a pinch, then
 * either a drag or a running flight, so a finger on the floor holds the flight back. Drags and
 * wheel or pinch zooms go through Bounded, while flights set the position directly and derive the
 * zoom from its height. Take swaps the whole view for arranging items and back.
 */
#include "client/gym/views/GymCameraManager.h"

#include "base/engine/World.h"
#include "base/engine/sound/Audio.h"
#include "base/ui/VekInput.h"
#include "client/screens/ScreenHooks.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace tolvex {

using ui::VekInput;

namespace {

// The floor is at height 0 in every gym.
std::optional<Vector3> OnTheFloor(const Ray& ray) {
    // A ray that is level or points upwards would meet the floor far away, behind the camera or
    // not at all. Otherwise the distance is the height divided by the descent: from height 5 with
    // direction.y -0.5 it is 10.
    if (ray.direction.y > -0.01F) return std::nullopt;
    return ray.At(-ray.origin.y / ray.direction.y);
}

}

DESCRIBE(GymCameraManager, Component) {
    FIELDS(farZoomValue, nearZoomValue, defaultZoomMultiplier, panAreaSize, startOffset);
}

void GymCameraManager::Created() {
    Object().AddComponent<AudioListener>(); // sounds close to the camera are louder
    usual = current = {Object().Position(), Object().Rotation(), startOffset};
    ResetCamera();
}

void GymCameraManager::ResetCamera() {
    flight.reset();
    left.reset();
    // Set the zoom before calling Bounded, which reads it for both the height and the limits.
    zoom = std::clamp(defaultZoomMultiplier, 0.01F, 0.99F);
    MoveTo(Bounded(OnZoomLine(zoom) + Vector3(current.startOffset, 0, 0)));
}

void GymCameraManager::Take(const View& view) {
    current = view;
    // ResetCamera places the camera along Forward(), so the new rotation must already be set.
    Object().SetRotation(view.turn);
    ResetCamera();
}

// Looks from above, so that all cells fit between the title and the storage bar.
void GymCameraManager::StartDesign(GridVector cells) {
    constexpr float pitch = 55;
    constexpr float clearAbove = 0.84F; // fraction of half the view
    constexpr float clearBelow = 0.64F;
    const Vector2 half{static_cast<float>(cells.x) / 2, static_cast<float>(cells.y) / 2};
    // Half the view's height at distance 1; the field of view is in degrees, so Pi / 360 halves it
    // and converts it to radians.
    const float up = std::tan(Camera()->fieldOfView * Pi / 360);
    const Rect view = Camera()->PixelArea();
    const float steep = std::sin(pitch * Pi / 180);
    const float flat = std::cos(pitch * Pi / 180);
    const float nearer = half.y * flat; // the front cells are closer than the center
    const float tall = half.y * steep;
    // The larger of two distances: the first fits the front row into the view's width, the second
    // makes least and most equal, so that the depth just fits between the two margins.
    const float away = std::max(half.x * view.height / view.width / up + nearer,
                                (2 * tall / up - (clearAbove - clearBelow) * nearer) / (clearAbove + clearBelow));
    // The camera may shift down by least to most: less would push the front cells below the lower
    // margin, more would push the back cells above the upper one. Their mean shares out the space
    // left over.
    const float least = tall - clearBelow * (away - nearer) * up;
    const float most = clearAbove * (away + nearer) * up - tall;
    const Vector3 middle(half.x - 1, 0, half.y - 1);
    const Vector3 lower = Vector3(0, flat, steep) * ((least + most) / 2);
    Take({middle - Vector3(0, -steep, flat) * away - lower, Quaternion::FromEuler({pitch, 0, 0})});
}

void GymCameraManager::StopDesign() {
    Take(usual);
}

Vector3 GymCameraManager::OnZoomLine(float coefficient) const {
    // Coefficient 0 is the far end and 1 the near end. With distances 4 and 8, a zoom of 0.3 gives
    // -4 + 12 * 0.3 = -0.4, slightly behind the start position.
    return current.place + Object().Forward() * Lerp(-farZoomValue, nearZoomValue, coefficient);
}

Vector3 GymCameraManager::Bounded(Vector3 place) const {
    const Vector3 middle = OnZoomLine(zoom);
    // The factor grows from 0.5 to 1.5 with the zoom. A panAreaSize of 2 by 1 lets the camera move
    // 1 and 0.5 to each side at the far end, and 3 and 1.5 at the near end.
    const Vector2 reach = panAreaSize * ((2 * zoom + 1) / 2);
    return {std::clamp(place.x, middle.x - reach.x, middle.x + reach.x), middle.y,
            std::clamp(place.z, middle.z - reach.y, middle.z + reach.y)};
}

void GymCameraManager::MoveTo(Vector3 place) {
    if ((place - Object().Position()).Length() < 1e-4F) return;
    Object().SetPosition(place);
}

void GymCameraManager::SetCurrentZoomCoef(float value) {
    // Measured with the old zoom, so that the player's sideways shift survives the change.
    const Vector3 aside = Object().Position() - OnZoomLine(zoom);
    zoom = std::clamp(value, 0.01F, 0.99F);
    MoveTo(Bounded(OnZoomLine(zoom) + aside));
}

std::optional<Vector3> GymCameraManager::FloorUnderPointer() const {
    return FloorUnder(VekInput::mousePosition());
}

std::optional<Vector3> GymCameraManager::FloorUnder(Vector2 pixel) const {
    return OnTheFloor(Camera()->ScreenToRay(pixel));
}

Vector3 GymCameraManager::FloorInView(float height) const {
    const Vector3 eye = Object().Position();
    return OnTheFloor({eye, Camera()->ViewportToWorld({0.5F, height, 1}) - eye}).value_or(current.place);
}

void GymCameraManager::LookAt(Vector2 place) {
    constexpr float edge = 0.12F; // fraction of the view
    const Vector3 seen = Camera()->WorldToViewport({place.x, 0, place.y});
    // A position behind the camera has a negative z and could still seem to lie within the view.
    if (seen.z > 0 && std::min({seen.x, seen.y, 1 - seen.x, 1 - seen.y}) > edge) return;
    const Vector3 now = FloorInView();
    PanCamera(place - Vector2{now.x, now.z}, 0.5F);
}

Vector2 GymCameraManager::OnPressed(bool touchBegin) {
    if (!touchBegin) {
        grabbed.reset();
        return moveDistance;
    }
    grabbed = FloorUnderPointer();
    pressedAt = VekInput::mousePosition();
    moveDistance = {};
    isDirty = false;
    return {};
}

void GymCameraManager::PanCamera(Vector2 shift, float duration) {
    const Vector3 here = Object().Position();
    flight = Flight{here, Bounded(here + Vector3(shift.x, 0, shift.y)), duration};
}

void GymCameraManager::SlideCamera(bool inwards, float speedMultiplier) {
    const Vector3 here = Object().Position();
    const Vector3 farthest = OnZoomLine(0);
    const float seconds = InitialCameraSlideDuration / speedMultiplier;
    // Inwards starts at the far end at once and flies to the remembered position, or to the
    // present one if none was stored.
    if (inwards) {
        flight = Flight{farthest, std::exchange(left, std::nullopt).value_or(here), seconds};
        FlyTo(farthest);
    } else {
        // Only the first slide outwards stores a position, so a repeated call doesn't replace it
        // with a point on the way. During a flight, its target counts as the player's view.
        if (!left) left = flight ? flight->to : here;
        flight = Flight{here, farthest, seconds};
    }
}

void GymCameraManager::Frame() {
    if (!Camera()->Enabled()) return;
    Pinch();
    if (grabbed && !fingersApart)
        Pull();
    else if (flight)
        Fly(World::Current().GetTime().Delta());
}

void GymCameraManager::ZoomIn(float steps) {
    flight.reset();
    isDirty = true;
    SetCurrentZoomCoef(zoom + ZoomingCoef * steps);
}

void GymCameraManager::Pinch() {
    const auto touches = VekInput::touches();
    if (touches.size() < 2) {
        fingersApart.reset();
        return;
    }
    if (!fingersApart && !IsGymAt(touches[0].position)) return; // the touch belongs to something in front of the gym
    const float apart = (touches[0].position - touches[1].position).Length();
    // The first frame with two fingers only stores their distance. After that, spreading them by
    // 100 pixels adds 0.2 to the zoom.
    if (fingersApart) SetCurrentZoomCoef(zoom + TouchZoomingCoef * (apart - *fingersApart));
    fingersApart = apart;
    flight.reset();
    isDirty = true;
}

void GymCameraManager::Pull() {
    const auto now = FloorUnderPointer();
    if (!now) return;
    // Moving the camera by this difference brings the grabbed floor position back under the
    // finger.
    const Vector3 pulled = *grabbed - *now;
    MoveTo(Bounded(Object().Position() + Vector3(pulled.x, 0, pulled.z)));
    // Use the finger's movement, because the camera may have reached its limit.
    if (const auto start = FloorUnder(pressedAt))
        moveDistance = {std::abs(start->x - now->x), std::abs(start->z - now->z)};
    // Stays set until the next press, so a drag that ends where it began isn't taken for a tap.
    isDirty = isDirty || moveDistance.Length() > CameraPositionDirtyThreshold;
    if (isDirty) flight.reset(); // after a tap, the camera moves on
}

// Fast at first, then slows down.
void GymCameraManager::Fly(float seconds) {
    flight->elapsed += seconds;
    // After half the time, the share is 0.5 and the sine 0.71, so 71% of the way is done.
    const float share = std::min(flight->elapsed / flight->duration, 1.F);
    FlyTo(Lerp(flight->from, flight->to, std::sin(share * Pi / 2)));
    if (share >= 1) flight.reset();
}

// The player may interrupt the flight anywhere and continues from there.
void GymCameraManager::FlyTo(Vector3 place) {
    const float farthest = OnZoomLine(0).y;
    // The inverse of OnZoomLine, by height: between 10 at the far end and 4 at the near end,
    // height 7 is zoom 0.5. Otherwise the next drag would jump, because Bounded takes the height
    // from the zoom.
    zoom = std::clamp((place.y - farthest) / (OnZoomLine(1).y - farthest), 0.F, 1.F);
    MoveTo(place);
}

}
