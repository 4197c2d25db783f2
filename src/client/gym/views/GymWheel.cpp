#include "client/gym/views/GymWheel.h"

#include "client/gym/views/GymCameraManager.h"
#include "client/gym/views/GymType.h"

namespace tolvex {

DESCRIBE(GymWheel) {
    d.Base<Component>();
}

bool GymWheel::OnScroll(Vector2 steps) {
    GymType* const gym = GymType::Current();
    if (gym) gym->CameraManager().ZoomIn(steps.y);
    return gym != nullptr;
}

}
