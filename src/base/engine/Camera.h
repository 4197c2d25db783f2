#pragma once

#include "base/engine/Component.h"
#include "base/engine/Math.h"
#include "base/engine/RenderTexture.h"
#include "base/engine/UiDrawList.h"

#include <memory>

namespace tolvex {

ENUMERATION(CameraClear, std::int32_t, Color = 0, Depth = 1, Nothing = 2);

// Looks from its object's position along the object's z axis. Cameras render in the order of their depth.
class Camera : public Component {
public:
    bool orthographic = false;
    float size = 5;         // half the visible height of an orthographic camera
    float fieldOfView = 60; // vertical, in degrees
    float nearest = 0.1F;
    float farthest = 500;
    int depth = 0;
    Layers layers;
    Rect viewport{0, 0, 1, 1}; // part of the window or texture, from its lower left corner
    CameraClear clear = CameraClear::Color;
    Color background{0, 0, 0, 1};
    std::shared_ptr<RenderTexture> target; // null: the window
    // If set, the camera only sees objects below this one, with their own light.
    Ref<SceneObject> studio;

    // Widgets rendered by this camera, on top of everything else.
    std::shared_ptr<const UiDrawList> widgets;

    // Renders into its texture immediately, for pictures needed before the next frame.
    void Render();

    // In pixels of the window or texture, from its lower left corner.
    Rect PixelArea() const;
    // x and y from 0 to 1 within the view, z the distance in front of the camera.
    Vector3 WorldToViewport(Vector3 point) const;
    Vector3 ViewportToWorld(Vector3 place) const;
    Vector3 WorldToScreen(Vector3 point) const;
    Ray ScreenToRay(Vector2 pixel) const;
    // The pixel grid of an upright orthographic camera.
    PixelGrid Pixels() const;

    void Shown() override;
    void Hidden() override;

    DESCRIBED(Camera)

private:
    // Half the visible width and height at this distance.
    Vector2 HalfView(float distance) const;
};

}
