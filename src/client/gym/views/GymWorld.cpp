#include "base/engine/Camera.h"
#include "base/engine/World.h"
#include "client/device/quality/IAdaptiveQualityService.h"
#include "client/foundation/Constant.h"
#include "client/foundation/Service.h"
#include "client/gym/GymHooks.h"
#include "client/screens/ScreenHooks.h"

namespace tolvex {

namespace {

Camera* FindCamera() {
    const SceneObject* found = World::Current().FindWithTag(Constant::Tag::gymCamera);
    return found ? found->GetComponent<Camera>() : nullptr;
}

}

FILL_HOOK(GymCamera, &FindCamera);
// Behind other screens nobody sees the gym, and so it is not drawn.
FILL_HOOK(ShowGymWorld, [](bool shown, const GymItemActions&) {
    if (Camera* camera = FindCamera()) camera->SetEnabled(shown);
    if (auto* const quality = Service::TryGet<IAdaptiveQualityService>()) quality->HandleSceneActive(shown);
});

}
