/*
 * Turns wheel steps into zoom of the current gym, and tells whether a pixel belongs to the gym.
 */
#include "client/gym/views/GymWheel.h"

#include "base/ui/Pointers.h"
#include "client/gym/views/GymCameraManager.h"
#include "client/gym/views/GymType.h"
#include "client/screens/ScreenHooks.h"

namespace tolvex {

DESCRIBE(GymWheel, Component) {}

FILL_HOOK(IsGymAt, [](Vector2 pixel) {
    const SceneObject* const touched = ui::Pointers::Get().ObjectAt(pixel);
    // A pixel with no object under it counts as the gym too.
    return !touched || touched->GetComponent<GymWheel>();
});

bool GymWheel::OnScroll(Vector2 steps) {
    GymType* const gym = GymType::Current();
    if (gym) gym->CameraManager().ZoomIn(steps.y);
    return gym != nullptr;
}

}
