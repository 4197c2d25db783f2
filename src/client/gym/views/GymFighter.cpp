#include "client/gym/views/GymFighter.h"

#include "client/appearance/FighterModelController.h"
#include "shared/enums/GenderType.h"

namespace tolvex {

bool GymFighter::IsWoman(const FighterInfo& fighter) {
    return fighter.fighterSimpleDTO()->Info->Gender == static_cast<std::uint8_t>(GenderType::Female);
}

Animator* GymFighter::Make(const FighterInfo& fighter, Place place, SceneObject* parent) {
    AppearanceData look = fighter.GetAppearanceData();
    if (place == Place::AtMachine) look.AvailableWearableStuff.clear();
    SceneObject* const object = FighterModelController::CreateGymFighter(look, parent);
    if (!object) return nullptr;
    auto* const animator = object->GetComponent<Animator>();
    if (place == Place::AtMachine)
        animator->SetController(
            AnimatorController::Get(look.IsMale ? "Animators/ManAtMachine" : "Animators/WomanAtMachine"));
    return animator;
}

}
