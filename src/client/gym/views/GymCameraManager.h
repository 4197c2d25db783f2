#pragma once

#include "base/engine/Camera.h"
#include "base/engine/Component.h"
#include "client/gym/GymGrid.h"

#include <optional>

namespace tolvex {

// Camera control for the gym: one finger drags the floor; two fingers or the wheel zoom along the camera's direction.
// The closer the camera, the larger the area in which it can move.
class GymCameraManager : public Component {
public:
    static constexpr float ZoomingCoef = 0.02F;       // per wheel step
    static constexpr float TouchZoomingCoef = 0.002F; // per pixel between two fingers
    static constexpr float InitialCameraSlideDuration = 3;
    static constexpr float CameraPositionDirtyThreshold = 0.3F; // metres on the floor; smaller movements are taps

    // Set in the scene: the distances from the start position back and forward to the ends of the zoom, the initial
    // zoom between them, and the size of the movement area at the far end.
    float farZoomValue = 4;
    float nearZoomValue = 8;
    float defaultZoomMultiplier = 0.3F;
    Vector2 panAreaSize{2, 1};
    // How far to the right of this area's middle the view starts. Negative in large gyms: the items of players who moved
    // there from smaller ones stand on the left.
    float startOffset = 0;

    tolvex::Camera* Camera() const { return GetComponent<tolvex::Camera>(); }
    void ResetCamera();
    float CurrentZoomCoef() const { return zoom; }
    void SetCurrentZoomCoef(float value);
    // In wheel steps.
    void ZoomIn(float steps);
    // Shows a floor of this size from above, and then restores the previous view.
    void StartDesign(GridVector cells);
    void StopDesign();

    // Returns at the end how far the floor was dragged, to distinguish taps from drags.
    Vector2 OnPressed(bool touchBegin);
    bool IsCameraPositionDirtySinceLastPress() const { return isDirty; }

    // Nothing if the pointer isn't over the floor.
    std::optional<Vector3> FloorUnderPointer() const;
    // The floor at the center of the view, or at another height: from 0 at the bottom to 1.
    Vector3 FloorInView(float height = 0.5F) const;

    // The position at which it rests unless the player moves it.
    Vector3 Destination() const { return flight ? flight->to : Object().Position(); }

    // Moves until this floor position is visible.
    void LookAt(Vector2 place);
    void PanCamera(Vector2 shift, float duration);
    // Moves away from the gym, and back to the player's last view.
    void SlideCamera(bool inwards, float speedMultiplier);

    void Created() override;
    void Frame() override;

    DESCRIBED(GymCameraManager)

private:
    struct Flight {
        Vector3 from;
        Vector3 to;
        float duration;
        float elapsed = 0;
    };

    std::optional<Vector3> FloorUnder(Vector2 pixel) const;
    Vector3 OnZoomLine(float coefficient) const;
    Vector3 Bounded(Vector3 place) const;
    void MoveTo(Vector3 place);
    void Pinch();
    void Pull();
    void Fly(float seconds);
    void FlyTo(Vector3 place);

    // Position and rotation of the camera in the middle of its movement area, at a certain zoom.
    struct View {
        Vector3 place;
        Quaternion turn;
        float startOffset = 0;
    };
    void Take(const View& view);

    View usual;
    View current;
    float zoom = 0.6F;
    std::optional<float> fingersApart;
    std::optional<Vector3> grabbed; // the floor position that stays under the finger
    Vector2 pressedAt;              // in screen coordinates
    Vector2 moveDistance;
    bool isDirty = false;
    std::optional<Flight> flight;
    std::optional<Vector3> left; // position before it slid away
};

}
