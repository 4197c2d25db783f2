/*
 * Turns move and pitch gestures into a target offset and a target field of view, which LateFrame
 * then approaches a fraction at a time. The gesture handlers never move the camera themselves, so
 * a drag and the return to the soft limits are eased by the same code. Created has to run first,
 * as it records the start position and field of view that the targets refer to.
 */
#include "client/hub/views/WorldUICamera.h"

#include "base/engine/Camera.h"
#include "client/screens/gestures/GestureListener.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(WorldUICamera, Component) {
    FIELDS(fovSoftLimits, fovHardLimits, zoomedInWorldFOV, moveSoftLimits, moveHardLimits, moveFactor,
           cameraMoveLerpKoef, cameraFOVLerpKoef);
}

namespace {

Vector2 ClosestWithin(Vector2 limits, Vector2 point) {
    return {std::clamp(point.x, -limits.x, limits.x), std::clamp(point.y, -limits.y, limits.y)};
}

// 1 at the soft limit, 0 at the hard one.
float Resistance(float soft, float hard, float value) {
    // Equal limits leave no band to divide by, so they give 0. With soft 50 and hard 40, a value
    // of 45 gives (45 - 40) / (50 - 40) = 0.5; for the upper pair, 70 and 80, both signs flip and
    // the same formula holds.
    return soft == hard ? 0 : std::clamp((value - hard) / (soft - hard), 0.F, 1.F);
}

}

void WorldUICamera::Created() {
    // At least one camera must be found: cameras.front() supplies the start field of view here and
    // the current one in LateFrame.
    for (Camera* const camera : Object().GetComponentsInChildren<Camera>(Inactive::Include))
        cameras.emplace_back(camera);
    // The gym is at the same position in the world.
    cameras.front()->studio = Object().Parent();
    startCameraPosition = Object().LocalPosition();
    startCameraFOV = cameraTargetFOV = cameras.front()->fieldOfView;
}

void WorldUICamera::Shown() {
    ToggleGestures(true);
}

void WorldUICamera::Hidden() {
    ToggleGestures(false);
}

void WorldUICamera::ToggleGestures(bool on) {
    GestureListener* const listener = GestureListener::Instance();
    if (!listener) return;
    // Removing before adding keeps a single subscription even if Shown runs twice in a row.
    const auto toggle = [on](auto& event, const auto& handler) {
        event -= handler;
        if (on) event += handler;
    };
    toggle(listener->OnMoveGesture, Delegate<Vector2>(this, &WorldUICamera::OnTouchMoved));
    toggle(listener->OnPitchGesture, Delegate<float>(this, &WorldUICamera::OnTouchPitchGesture));
    toggle(listener->OnMoveGestureEnded, Delegate<>(this, &WorldUICamera::OnMoveGestureEnded));
    toggle(listener->OnPitchGestureEnded, Delegate<>(this, &WorldUICamera::OnPitchGestureEnded));
}

void WorldUICamera::SetFOV(float value) {
    for (const Ref<Camera>& camera : cameras)
        camera->fieldOfView = value;
}

void WorldUICamera::ResetState() {
    cameraTargetPosition = {};
    cameraTargetFOV = startCameraFOV;
    isClose = false;
}

void WorldUICamera::ZoomIn() {
    cameraTargetFOV = zoomedInWorldFOV;
    isClose = true;
}

void WorldUICamera::ZoomOutFromClose() {
    // Jumps to the close view first, so that LateFrame has a way to travel outwards even if the
    // camera was not close.
    SetFOV(zoomedInWorldFOV);
    ResetState();
}

bool WorldUICamera::IsPulled() const {
    constexpr float tremor = 12;
    return pulled > tremor;
}

void WorldUICamera::OnTouchMoved(Vector2 dMove) {
    // Adds up the path and not the displacement: 10 pixels right and 10 back make 20, which
    // IsPulled counts as a drag.
    pulled += dMove.Length();
    const Vector2 step = dMove * -moveFactor;
    const Vector2 wanted = cameraTargetPosition + step;
    // Beyond the hard limits the target is pinned to them, so the code below only sees points
    // inside.
    if (ClosestWithin(moveHardLimits, wanted) != wanted) {
        cameraTargetPosition = ClosestWithin(moveHardLimits, wanted);
        return;
    }
    const Vector2 edge = ClosestWithin(moveSoftLimits, wanted);
    const float over = (wanted - edge).Length();
    float resistance = 1;
    if (over > 0) {
        constexpr float farAway = 10000;
        // Prolongs the line from the soft edge through the wanted point and clamps it, which finds
        // the hard limit in the direction of the pull. On one axis with soft 2, hard 4 and wanted
        // 3: over is 1, border 4 and left 1, so half of the step is taken.
        const Vector2 border = ClosestWithin(moveHardLimits, wanted + (wanted - edge) * (farAway / over));
        const float left = (wanted - border).Length();
        resistance = left / (over + left);
    }
    cameraTargetPosition = cameraTargetPosition + step * resistance;
}

void WorldUICamera::OnTouchPitchGesture(float change) {
    if (isClose) return;
    // Looks a twentieth of the change ahead to choose the limit; the resistance then scales the
    // full change. From 46 with a change of 2, the probe is 45.9, the resistance 0.59 and the new
    // target 44.82.
    const float probe = cameraTargetFOV - 0.05F * change;
    float resistance = 1;
    if (probe < fovSoftLimits.x) resistance = Resistance(fovSoftLimits.x, fovHardLimits.x, probe);
    if (probe > fovSoftLimits.y) resistance = Resistance(fovSoftLimits.y, fovHardLimits.y, probe);
    cameraTargetFOV = std::clamp(cameraTargetFOV - resistance * change, fovHardLimits.x, fovHardLimits.y);
}

void WorldUICamera::OnMoveGestureEnded() {
    // IsPulled has to be asked before this reset, or a drag looks like a tap.
    pulled = 0;
    cameraTargetPosition = ClosestWithin(moveSoftLimits, cameraTargetPosition);
}

void WorldUICamera::OnPitchGestureEnded() {
    // The close view lies below the soft limits, so clamping there would undo ZoomIn.
    if (!isClose) cameraTargetFOV = std::clamp(cameraTargetFOV, fovSoftLimits.x, fovSoftLimits.y);
}

void WorldUICamera::LateFrame() {
    // Moves along the ground: up on the screen means away from the camera.
    const Vector3 target = startCameraPosition + Vector3(cameraTargetPosition.x, 0, cameraTargetPosition.y);
    const Vector3 here = Object().LocalPosition();
    // With 0.25, a quarter of the remaining way is covered per frame: 8 units left become 6, then
    // 4.5. The clamp prevents overshooting the target.
    Object().SetLocalPosition(here + (target - here) * std::clamp(cameraMoveLerpKoef, 0.F, 1.F));
    const float fov = cameras.front()->fieldOfView;
    SetFOV(fov + (cameraTargetFOV - fov) * std::clamp(cameraFOVLerpKoef, 0.F, 1.F));
}

}
