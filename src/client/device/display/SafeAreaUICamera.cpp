/*
 * Narrows the camera's viewport to the safe area, or leaves the work to ScaledUICamera if the flag
 * is set.
 */
#include "client/device/display/SafeAreaUICamera.h"

#include "client/device/display/IDisplayService.h"
#include "client/foundation/Service.h"

namespace tolvex {

DESCRIBE(SafeAreaUICamera, ScaledUICamera) {
    FIELDS(exprimental_actLikeScaledUICamera);
}

void SafeAreaUICamera::UpdateCamera(Rect safeArea) {
    if (exprimental_actLikeScaledUICamera) return ScaledUICamera::UpdateCamera(safeArea);
    Camera* const camera = uiCamera();
    if (!camera) return;
    // The viewport is given in fractions of the screen: an x of 100 on a screen 2000 wide becomes
    // 0.05.
    const auto& display = Service::Get<IDisplayService>();
    const auto width = static_cast<float>(display.width());
    const auto height = static_cast<float>(display.height());
    // The rectangle has the screen's proportions, so the widgets keep their places.
    camera->viewport = {safeArea.x / width, safeArea.y / height, safeArea.width / width, safeArea.height / height};
}

}
