#pragma once

#include "base/engine/Component.h"
#include "base/engine/Math.h"

#include <vector>

namespace tolvex {

class Camera;

// The camera of the city. One finger drags it; two fingers or the mouse wheel zoom. Beyond the soft limits it resists
// more and more, and returns when released.
class WorldUICamera : public Component {
public:
    // Returns to the default position and field of view.
    void ResetState();
    // The camera moves out from a close view when the clouds open, and into it when they close.
    void ZoomIn();
    void ZoomOutFromClose();

    void OnTouchMoved(Vector2 dMove);
    void OnTouchPitchGesture(float change);
    void OnMoveGestureEnded();
    void OnPitchGestureEnded();

    // Whether the ending touch was a drag instead of a tap.
    bool IsPulled() const;
    Vector2 TargetPosition() const { return cameraTargetPosition; }

    void Created() override;
    void Shown() override;
    void Hidden() override;
    void LateFrame() override;

    DESCRIBED(WorldUICamera)

private:
    void ToggleGestures(bool on);
    void SetFOV(float value);

    Vector2 fovSoftLimits{50, 70};
    Vector2 fovHardLimits{40, 80};
    float zoomedInWorldFOV = 20;
    Vector2 moveSoftLimits; // half the size of the area in which it moves freely
    Vector2 moveHardLimits;
    float moveFactor = 0.001F; // per pixel
    float cameraMoveLerpKoef = 0.25F;
    float cameraFOVLerpKoef = 0.25F;

    std::vector<Ref<Camera>> cameras;
    Vector3 startCameraPosition;
    float startCameraFOV = 0;
    Vector2 cameraTargetPosition; // relative to the start position
    float cameraTargetFOV = 0;
    bool isClose = false;
    float pulled = 0; // pixels since the touch began
};

}
