#pragma once

#include "base/engine/Camera.h"
#include "base/engine/Component.h"
#include "client/gym/GymGrid.h"

#include <optional>

namespace tolvex {

// Lets the player look round his gym: one finger pulls the floor, two or the wheel go closer, along the line on which the
// camera looks. The closer it is, the further it may wander.
class GymCameraManager : public Component {
public:
    static constexpr float ZoomingCoef = 0.02F;       // for a step of the wheel
    static constexpr float TouchZoomingCoef = 0.002F; // for a pixel between two fingers
    static constexpr float InitialCameraSlideDuration = 3;
    static constexpr float CameraPositionDirtyThreshold = 0.3F; // metres of the floor; what moves it less is a tap

    // As the scene has them: from where it stands there, so far back and ahead to the ends of the zoom, where on that line it
    // begins, and the size of the area to wander in at its far end.
    float farZoomValue = 4;
    float nearZoomValue = 8;
    float defaultZoomMultiplier = 0.3F;
    Vector2 panAreaSize{2, 1};

    tolvex::Camera* Camera() const { return GetComponent<tolvex::Camera>(); }
    void ResetCamera();
    float CurrentZoomCoef() const { return zoom; }
    void SetCurrentZoomCoef(float value);
    // By steps of the wheel.
    void ZoomIn(float steps);
    // Looks down on a floor of so many cells, and back as before.
    void StartDesign(GridVector cells);
    void StopDesign();
    // Raised whenever the player sees something else.
    Event<> OnCameraChanged;

    // Tells at the end how far the floor was pulled, which makes the difference between a tap and a drag.
    Vector2 OnPressed(bool touchBegin);
    bool IsCameraPositionDirtySinceLastPress() const { return isDirty; }

    // Nothing when one looks past it.
    std::optional<Vector3> FloorUnderPointer() const;
    // In the middle of the view, or above or below it: from 0 at the lower edge to 1.
    Vector3 FloorInView(float height = 0.5F) const;

    // Wanders until a place on the floor is in view.
    void LookAt(Vector2 place);
    void PanCamera(Vector2 shift, float duration);
    // Away from the gym, and back to where the player had it.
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

    // Where it stands at a zoom between its ends, and how it is turned.
    struct View {
        Vector3 place;
        Quaternion turn;
    };
    void Take(const View& view);

    View usual;
    Vector3 home;
    float zoom = 0.6F;
    std::optional<float> fingersApart;
    std::optional<Vector3> grabbed; // the place on the floor that stays under the finger
    Vector2 pressedAt;              // on the screen
    Vector2 moveDistance;
    bool isDirty = false;
    std::optional<Flight> flight;
    std::optional<Vector3> left; // before it slid away
};

}
