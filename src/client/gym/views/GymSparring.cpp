/*
 * Shows two fighters training together and varies their movement. Begin makes one from the given
 * fighter and one from a derived guest and places them at their points; ChangeVariation then
 * repeatedly draws a number, which Show splits into two matching animator parameters.
 * SetVariationValue ends the drawing and keeps a given value.
 */
#include "client/gym/views/GymSparring.h"

#include "base/core/RandomGenerator.h"
#include "client/gym/views/GymFighter.h"
#include "shared/enums/GenderType.h"

namespace tolvex {

namespace {

// Nobody whom the player knows.
FighterInfo GuestFor(const FighterInfo& fighter) {
    FighterSimpleDTO guest = *fighter.fighterSimpleDTO();
    // Calculated instead of drawn, so a fighter meets the same guest each time: ID 10 gives 317.
    guest.Id = fighter.ID() * 31 + 7;
    // The copied DTO still shares this pointer with the fighter, so changing it in place would
    // alter the real one.
    FighterInfoDTO info = *guest.Info;
    // The remainder keeps the result between 1 and 9: 4 becomes 5, and 9 becomes 1.
    info.EthnicityId = static_cast<std::uint8_t>(info.EthnicityId % 9 + 1);
    info.SkinType = static_cast<std::uint8_t>((info.SkinType + 3) % 9 + 1);
    guest.Info = std::make_shared<FighterInfoDTO>(info);
    return FighterInfo(std::make_shared<FighterSimpleDTO>(guest));
}

// Two kinds of training look like a third one here.
std::uint8_t ShownType(std::uint8_t trainingType) {
    return trainingType == 8 || trainingType == 11 ? 7 : trainingType;
}

}

DESCRIBE(GymSparring) {
    d.Base<Component>();
}

void GymSparring::Begin(const FighterInfo& fighter, std::uint8_t trainingType) {
    attacker = Make(fighter, "red", trainingType);
    defender = Make(GuestFor(fighter), "blue", trainingType);
    ChangeVariation();
    CallRepeatedly({this, &GymSparring::ChangeVariation}, VariationLasts, VariationLasts);
}

Animator* GymSparring::Make(const FighterInfo& fighter, const char* point, std::uint8_t trainingType) {
    Animator* const animator = GymFighter::Make(fighter, GymFighter::Place::AtMachine, &Object());
    animator->entry = std::to_string(ShownType(trainingType));
    animator->SetController(AnimatorController::Get("Animators/FighterItemsTraining"));
    if (const SceneObject* const place = Object().Find(point)) {
        animator->Object().SetLocalPosition(place->LocalPosition());
        animator->Object().SetLocalRotation(place->LocalRotation());
    }
    return animator;
}

void GymSparring::ChangeVariation() {
    Show(static_cast<float>(CustomRandom::Random().NextDouble()));
}

void GymSparring::SetVariationValue(float value) {
    CancelCall({this, &GymSparring::ChangeVariation});
    Show(value);
}

// Below one half of the parameter it is the one who attacks, above it his partner.
void GymSparring::Show(float variation) {
    // The factor stays under 0.5, so the two never swap roles: a variation of 1 gives 0.49 and
    // 0.99, and 0 gives 0 and 0.5.
    const float half = variation * 0.49F;
    if (attacker) attacker->SetFloat("Variation", half);
    if (defender) defender->SetFloat("Variation", half + 0.5F);
}

}
