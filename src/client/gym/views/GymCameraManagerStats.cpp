/*
 * Writes the gym camera's local x and y, its zoom and its field of view to the label on the same
 * object in each frame, and empties the label while the performance overlay is hidden or there is
 * no gym.
 */
#include "client/gym/views/GymCameraManagerStats.h"

#include "base/core/Format.h"
#include "client/gym/views/GymCameraManager.h"
#include "client/gym/views/GymType.h"
#include "client/widgets/PerformanceOverlay.h"

namespace tolvex {

DESCRIBE(GymCameraManagerStats, Component) {}

void GymCameraManagerStats::Frame() {
    GymType* const gym = PerformanceOverlay::IsShown() ? GymType::Current() : nullptr;
    auto* const label = GetComponent<ui::Label>();
    if (!gym) return label->SetText("");
    const GymCameraManager& camera = gym->CameraManager();
    const Vector3 place = camera.Object().LocalPosition();
    label->SetText(Format("Camera position - ({0:0.0}, {1:0.0})\nZoom - {2:.00}({3:.00})", place.x, place.y,
                          camera.CurrentZoomCoef(), camera.Camera()->fieldOfView));
}

}
