/*
 * Converts between world, viewport and pixel positions, and keeps the stage's list of cameras up
 * to date. Conversions go through the camera's own space, where z is the distance ahead, and scale
 * by half the visible size at that distance.
 */
#include "base/engine/Camera.h"

#include "base/engine/Application.h"
#include "base/engine/SceneObject.h"
#include "base/engine/Stage.h"

namespace tolvex {

DESCRIBE(Camera, Component) {
    FIELDS(orthographic, size, fieldOfView, nearest, farthest, depth, layers, viewport, clear, background);
}

void Camera::Shown() {
    Stage::Get().cameras.push_back(this);
}

// The stage holds plain pointers, so a camera has to leave the list before it ends; Component::End
// hides it first.
void Camera::Hidden() {
    std::erase(Stage::Get().cameras, this);
}

void Camera::Render() {
    if (GraphicsDevice* device = Stage::Get().device) device->Render(*this);
}

Rect Camera::PixelArea() const {
    const Vector2 whole = target ? Vector2{static_cast<float>(target->Width()), static_cast<float>(target->Height())}
                                 : Application::Get().screenSize;
    return {viewport.x * whole.x, viewport.y * whole.y, viewport.width * whole.x, viewport.height * whole.y};
}

Vector2 Camera::HalfView(float distance) const {
    const Rect area = PixelArea();
    // Dividing by 360 instead of 180 gives half the angle in radians: 60 degrees become 30, so at
    // distance 10 half the height is 10 * 0.577 = 5.77.
    const float height = orthographic ? size : distance * std::tan(fieldOfView / 360 * Pi);
    return {height * area.width / area.height, height};
}

Vector3 Camera::WorldToViewport(Vector3 point) const {
    // Undoes the camera's position, then its rotation; ViewportToWorld applies them in the
    // opposite order.
    const Vector3 seen = Object().Rotation().Inverse() * (point - Object().Position());
    const Vector2 half = HalfView(seen.z);
    return {0.5F + seen.x / half.x / 2, 0.5F + seen.y / half.y / 2, seen.z};
}

Vector3 Camera::ViewportToWorld(Vector3 place) const {
    const Vector2 half = HalfView(place.z);
    const Vector3 seen((place.x * 2 - 1) * half.x, (place.y * 2 - 1) * half.y, place.z);
    return Object().Position() + Object().Rotation() * seen;
}

Vector3 Camera::WorldToScreen(Vector3 point) const {
    const Vector3 place = WorldToViewport(point);
    const Rect area = PixelArea();
    return {area.x + place.x * area.width, area.y + place.y * area.height, place.z};
}

Ray Camera::ScreenToRay(Vector2 pixel) const {
    const Rect area = PixelArea();
    const Vector2 place{(pixel.x - area.x) / area.width, (pixel.y - area.y) / area.height};
    const Vector3 begin = ViewportToWorld({place.x, place.y, nearest});
    // Two points at the same place in the view, one unit apart in depth, give the direction. It
    // fans out in perspective and is straight ahead in an orthographic view.
    return {begin, (ViewportToWorld({place.x, place.y, nearest + 1}) - begin).Normalized()};
}

PixelGrid Camera::Pixels() const {
    const Rect area = PixelArea();
    const float pixelsPerUnit = area.height / (2 * size);
    // The second value is the world origin in pixels from the area's lower left corner. With a
    // height of 720 and size 5, a unit has 72 pixels; a camera at x = 1 moves the origin 72 pixels
    // to the left of the middle.
    return {pixelsPerUnit, area.Center() - Vector2{area.x, area.y} - Object().Position().XY() * pixelsPerUnit};
}

}
