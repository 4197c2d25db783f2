// Functions of the 3D gym for screens.
#include "client/device/quality/IAdaptiveQualityService.h"
#include "client/foundation/Service.h"
#include "client/gym/GymHooks.h"
#include "client/gym/views/GymCameraManager.h"
#include "client/gym/views/GymMemberWidget.h"
#include "client/gym/views/GymMembersManager.h"
#include "client/gym/views/GymSigns.h"
#include "client/gym/views/GymType.h"
#include "client/screens/ScreenHooks.h"

namespace tolvex {

namespace {

// Null without a current gym, so callers must check before they use the camera.
Camera* FindCamera() {
    GymType* const gym = GymType::Current();
    return gym ? gym->CameraManager().Camera() : nullptr;
}

}

FILL_HOOK(GymCamera, &FindCamera);

// The gym isn't rendered while other screens cover it.
FILL_HOOK(ShowGymWorld, [](bool shown, const GymItemActions& actions) {
    if (Camera* const camera = FindCamera()) camera->SetEnabled(shown);
    // The actions are replaced on hiding as well, so the caller has to pass suitable ones in both
    // cases.
    if (GymType* const gym = GymType::Current()) gym->itemActions = actions;
    if (!shown) GymMemberWidget::HideActiveWidget();
    // The service is optional, hence TryGet and the check.
    if (auto* const quality = Service::TryGet<IAdaptiveQualityService>()) quality->HandleGymShown(shown);
});

// Calls onSpawned at once if there is no gym, so that the caller doesn't wait in vain. Otherwise
// the call comes after both the gym and its members have spawned.
FILL_HOOK(SpawnGymMembers, [](const Delegate<>& onSpawned) {
    GymType* const gym = GymType::Current();
    if (!gym) return onSpawned();
    gym->Refresh();
    // The nested wait keeps the order: the members are asked only once the gym itself has spawned.
    gym->WhenSpawned({gym, [gym, onSpawned] { gym->Members().WhenSpawned(onSpawned); }});
});

FILL_HOOK(SetUpSpawnedGym, [](const GymItemActions& actions, bool slideCameraIn) {
    GymType* const gym = GymType::Current();
    if (!gym) return;
    gym->itemActions = actions;
    // The reset comes before the slide so that it can't disturb it.
    gym->CameraManager().ResetCamera();
    if (slideCameraIn) gym->CameraManager().SlideCamera(true, 1);
});

FILL_HOOK(SlideGymCamera, [](bool inwards, float speed) {
    if (GymType* const gym = GymType::Current()) gym->CameraManager().SlideCamera(inwards, speed);
});

// Gives null both without a gym and for an id that GetItem doesn't find.
FILL_HOOK(GymItemObject, [](std::int64_t boughtItemId) -> SceneObject* {
    GymType* const gym = GymType::Current();
    GymItem* const item = gym ? gym->GetItem(boughtItemId) : nullptr;
    return item ? &item->HitObject() : nullptr;
});

// While a member widget is active, CallForward isn't called and the result is null. Otherwise the
// target is the "Pelvis" object inside the member, not its root.
FILL_HOOK(FighterToTap, []() -> SceneObject* {
    GymType* const gym = GymType::Current();
    GymMember* const member = gym && !GymMemberWidget::ActiveMember() ? gym->Members().CallForward() : nullptr;
    return member ? member->Object().FindDeepChild("Pelvis") : nullptr;
});

FILL_HOOK(RefreshGymIndicators, [] {
    if (GymSigns* const signs = GymSigns::Current()) signs->Refresh();
});

FILL_HOOK(LookAroundGym, [](bool touches) {
    GymType* const gym = GymType::Current();
    if (!gym) return;
    if (touches)
        gym->TouchBegins();
    else
        gym->TouchEnds();
});

}
