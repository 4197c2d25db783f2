#include "client/training/views/FighterAtWork.h"

#include "client/appearance/FighterLook.h"
#include "client/appearance/FighterModelController.h"
#include "client/training/TrainingHooks.h"

namespace tolvex {

namespace {

constexpr float Distance = 4.6F;
constexpr float EyeHeight = 1.15F;
constexpr float InTheWay = 0.25F;
constexpr float TowardsHisFace = 0.4F; // of the way from his side to his front

}

DESCRIBE(FighterAtWork) {
    d.Base<ui::StudioView>();
}

void FighterAtWork::ShowTraining(const FighterPointer& fighter, std::int16_t itemId, std::uint8_t skill) {
    const Work work{fighter->ID(), itemId, skill};
    if (std::exchange(shown, work) == work) return;
    ShowFighterAtWork(fighter, itemId, skill, {this, [this, work](SceneObject* scene) {
                                                   if (shown == work)
                                                       Begin(scene);
                                                   else if (scene)
                                                       scene->Destroy();
                                               }});
}

void FighterAtWork::Begin(SceneObject* scene) {
    if (scene)
        for (const FighterLook* person : scene->GetComponentsInChildren<FighterLook>(Inactive::Include))
            FighterModelController::BringNear(person->Object());
    Show(scene);
    const auto* const trainee = scene ? scene->GetComponentInChildren<FighterLook>(Inactive::Include) : nullptr;
    if (trainee) PlaceCamera(trainee->Object());
}

// He is on the left, at work to the right; the machine may leave the picture. When it would hide him he is seen from its side.
void FighterAtWork::PlaceCamera(const SceneObject& trainee) {
    const Vector3 at = trainee.Position();
    Vector3 ahead = trainee.Forward();
    ahead.y = 0;
    const Vector3 aside(-ahead.z, 0, ahead.x);
    const float machine = Dot(Model()->Position() - at, aside);
    const float side = machine < -InTheWay ? -1.F : 1.F;
    const Vector3 view = (aside * side - ahead * TowardsHisFace).Normalized();
    SceneObject& camera = Place()->GetCamera().Object();
    camera.SetPosition(at + ahead * (0.45F * side) + Vector3(0, EyeHeight, 0) - view * Distance);
    camera.SetRotation(Quaternion::Looking(view));
}

}
