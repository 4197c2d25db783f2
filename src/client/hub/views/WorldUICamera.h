#pragma once

#include "base/engine/Component.h"
#include "base/engine/Math.h"

#include <vector>

namespace tolvex {

class Camera;

// Looks at the city. One finger pulls it along, two or the wheel go closer. Past the soft limits it pulls harder and
// harder, and comes back when it is let go.
class WorldUICamera : public Component {
public:
    // To its usual place and width, there at once or on the way.
    void ResetState();
    // Where it comes from when the clouds open, and goes to when they close.
    void ZoomIn();
    void ZoomOutFromClose();

    void OnTouchMoved(Vector2 dMove);
    void OnTouchPitchGesture(float change);
    void OnMoveGestureEnded();
    void OnPitchGestureEnded();

    // Whether the touch that ends now was no tap.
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
    Vector2 moveSoftLimits; // half the size of the area to wander in
    Vector2 moveHardLimits;
    float moveFactor = 0.001F; // for a pixel
    float cameraMoveLerpKoef = 0.25F;
    float cameraFOVLerpKoef = 0.25F;

    std::vector<Ref<Camera>> cameras;
    Vector3 startCameraPosition;
    float startCameraFOV = 0;
    Vector2 cameraTargetPosition; // from where it began
    float cameraTargetFOV = 0;
    bool isClose = false;
    float pulled = 0; // pixels, since the finger came down
};

}
