/*
 * Builds the fighter models seen in the gym, picks the animator controller that fits their place
 * and sex, and hangs animated props on them.
 */
#include "client/gym/views/GymFighter.h"

#include "base/core/RandomGenerator.h"
#include "base/engine/Template.h"
#include "client/appearance/FighterModelController.h"
#include "shared/enums/GenderType.h"

namespace tolvex {

bool GymFighter::IsWoman(const FighterInfo& fighter) {
    return fighter.fighterSimpleDTO()->Info->Gender == static_cast<std::uint8_t>(GenderType::Female);
}

float GymFighter::Between(Vector2 bounds) {
    return Lerp(bounds.x, bounds.y, static_cast<float>(CustomRandom::Random().NextDouble()));
}

Animator* GymFighter::Make(AppearanceData look, Place place, SceneObject* parent) {
    // The look is a copy, so clearing its wearable stuff leaves the caller's data as it was.
    if (place != Place::Strolling) look.AvailableWearableStuff.clear();
    SceneObject* const object = FighterModelController::CreateGymFighter(look, parent);
    if (!object) return nullptr;
    auto* const animator = object->GetComponent<Animator>();
    const std::string who = look.IsMale ? "Man" : "Woman";
    // A woman gets FightingWoman when sparring, but WomanAtMachine or WomanStrolling elsewhere, so
    // the assets have to follow both word orders.
    const std::string moves = place == Place::Sparring    ? "Fighting" + who
                              : place == Place::AtMachine ? who + "AtMachine"
                                                          : who + "Strolling";
    animator->SetController(AnimatorController::Get("Animators/" + moves));
    return animator;
}

SceneObject* GymFighter::Hold(SceneObject& fighter, const std::string& state, bool isWoman) {
    // The prop is the part before the first underscore, so SkippingRope_Fast gives SkippingRope.
    // Without an underscore, the whole state name is compared.
    const std::string thing = state.substr(0, state.find('_'));
    if (thing != "Bottle" && thing != "SkippingRope") return nullptr;
    auto* const held = TemplateOf<Animator>("AnimatedItems/" + thing).Make(&fighter);
    held->Play(MotionOfThing(state, isWoman));
    return &held->Object();
}

}
