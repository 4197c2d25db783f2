/*
 * Enlarges the camera's view and moves the camera, so that a layout made for the full screen
 * height lands in the safe area.
 */
#include "client/device/display/ScaledUICamera.h"

#include "base/ui/UIRoot.h"
#include "client/device/display/IDisplayService.h"
#include "client/foundation/Service.h"

namespace tolvex {

DESCRIBE(ScaledUICamera, Component) {}

void ScaledUICamera::UpdateCamera(Rect safeArea) {
    Camera* const camera = uiCamera();
    if (!camera) return;
    const float unitsFromCentre = ui::UIRoot::HeightOfScreen() / 2;
    const float z = Object().LocalPosition().z;
    // Without a usable height the camera returns to its unzoomed state, which also avoids a
    // division by zero below.
    if (safeArea.height < 1) {
        Object().SetLocalPosition({0, 0, z});
        camera->size = unitsFromCentre;
        return;
    }
    const auto& display = Service::Get<IDisplayService>();
    const Vector2 screen{static_cast<float>(display.width()), static_cast<float>(display.height())};
    // A safe height of 800 on a screen 1000 high gives 1.25: the camera sees a quarter more, so
    // the layout shrinks to 800 pixels.
    const float zoom = screen.y / safeArea.height;
    const float unitsOfPixel = 2 * unitsFromCentre / screen.y;
    // The camera moves against the offset of the safe area: if its centre lies right of the
    // screen's, x is negative and the picture moves right.
    const Vector2 shift = (screen * 0.5F - safeArea.Center()) * (zoom * unitsOfPixel);
    Object().SetLocalPosition({shift.x, shift.y, z});
    camera->size = unitsFromCentre * zoom;
}

}
