#pragma once

#include "base/engine/Component.h"
#include "base/engine/Math.h"
#include "base/engine/RenderTexture.h"
#include "base/engine/UiDrawList.h"

#include <memory>

namespace tolvex {

ENUMERATION(CameraClear, std::int32_t, Color = 0, Depth = 1, Nothing = 2);

// Looks from its object's place along the object's z axis. Cameras draw in the order of their depth.
class Camera : public Component {
public:
    bool orthographic = false;
    float size = 5;         // half the height that an orthographic camera sees
    float fieldOfView = 60; // from bottom to top, in degrees
    float nearest = 0.1F;
    float farthest = 500;
    int depth = 0;
    Layers layers;
    Rect viewport{0, 0, 1, 1}; // of the window or texture, from its lower left corner
    CameraClear clear = CameraClear::Color;
    Color background{0, 0, 0, 1};
    std::shared_ptr<RenderTexture> target; // null: the window
    // When given, it sees only what is below this object, in the light that is there.
    Ref<SceneObject> studio;

    // What the toolkit draws with this camera, over everything else that it sees.
    std::shared_ptr<const UiDrawList> widgets;

    // Draws at once, for pictures that are needed before the next frame.
    void Render();

    // In pixels of the window or texture, from its lower left corner.
    Rect PixelArea() const;
    // x and y from 0 to 1 within the view, z the distance in front of the camera.
    Vector3 WorldToViewport(Vector3 point) const;
    Vector3 ViewportToWorld(Vector3 place) const;
    Vector3 WorldToScreen(Vector3 point) const;
    Ray ScreenToRay(Vector2 pixel) const;
    // How units lie on the pixels of an orthographic camera that stands upright.
    PixelGrid Pixels() const;

    void Shown() override;
    void Hidden() override;

    DESCRIBED(Camera)

private:
    // Half the width and height of what is seen at a distance.
    Vector2 HalfView(float distance) const;
};

}
