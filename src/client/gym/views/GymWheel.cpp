#include "client/gym/views/GymWheel.h"

#include "client/gym/views/GymCameraManager.h"
#include "client/gym/views/GymType.h"
#include "client/screens/ScreenHooks.h"

namespace tolvex {

DESCRIBE(GymWheel) {
    d.Base<Component>();
}

FILL_HOOK(IsWindowToGym, [](const SceneObject& object) { return object.GetComponent<GymWheel>() != nullptr; });

bool GymWheel::OnScroll(Vector2 steps) {
    GymType* const gym = GymType::Current();
    if (gym) gym->CameraManager().ZoomIn(steps.y);
    return gym != nullptr;
}

}
