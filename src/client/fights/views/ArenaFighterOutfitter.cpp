/*
 * Dresses and places the people of an arena. OutfitFighter settles the clothes on appearance data
 * first and builds the model from the result, then adds the animator controller and the ragdoll
 * that fit the fighter's sex. OutfitSpectators fills up the crowd with random people and puts them
 * in an arc around the middle, facing inwards.
 */
#include "client/fights/views/ArenaFighterOutfitter.h"

#include "base/core/Collections.h"
#include "base/engine/Template.h"
#include "base/engine/animation/Animator.h"
#include "client/appearance/AnimatorCommunicator.h"
#include "client/appearance/AppearanceGuru.h"
#include "client/appearance/FighterModelController.h"

namespace tolvex {

namespace {

// Ids from the clothes catalog.
struct CornerClothes {
    std::int32_t shirt, pants, gloves;
};
constexpr CornerClothes red{5007, 5008, 5009}, blue{5001, 5002, 5003}, grey{5004, 5005, 5006};

}

SceneObject* OutfitFighter(const FighterInfo& fighter, bool isLeft, SceneObject& parent, const FighterInfo* beside) {
    using enum AssetEntryType;
    AppearanceData look(fighter.ID(), *fighter.fighterSimpleDTO()->Info);
    look.AvailableWearableStuff.clear(); // fighters don't wear belts in a fight
    const CornerClothes& corner = isLeft ? red : blue;
    if (!look.GetAssetEntryID(Gloves)) look.AddOrUpdateAssetCollection(Gloves, corner.gloves);
    if (beside) {
        const AppearanceData other(*beside->fighterSimpleDTO()->Info);
        // Swaps a piece only if both wear the same one, and reports whether it did. On the left,
        // shared pants 5008 become grey 5005; shared pants with another id become red 5008.
        const auto differ = [&](AssetEntryType slot, std::int32_t usual, std::int32_t orElse) {
            const auto worn = look.GetAssetEntryID(slot);
            if (!worn || worn != other.GetAssetEntryID(slot)) return false;
            look.AddOrUpdateAssetCollection(slot, worn == usual ? orElse : usual);
            return true;
        };
        // Gloves are compared only after the pants were swapped, so equal gloves with different
        // pants stay.
        if (differ(Pants, corner.pants, grey.pants)) differ(Gloves, corner.gloves, grey.gloves);
        differ(Shirt, corner.shirt, grey.shirt);
    }
    SceneObject* const made = FighterModelController::CreateFighter(look, &parent);
    made->GetComponent<Animator>()->SetController(
        AnimatorController::Get(look.IsMale ? "Animators/FightingMan" : "Animators/FightingWoman"));
    Template::Get(look.IsMale ? "Fighters/Ragdoll" : "Fighters/WomansRagdoll")->Make(made);
    return made;
}

void OutfitSpectators(std::vector<AppearanceData> people, SceneObject& cage) {
    constexpr std::size_t places = 9;
    while (people.size() < places)
        people.push_back(AppearanceGuru::GetRandomAppearance({.addBlackShirt = true}));
    for (AppearanceData& one : people)
        one.AvailableWearableStuff.clear(); // without belts and medals
    // Without this, the given people would take the first places and the random ones the last.
    EnumerableExt::Shuffle(people);
    constexpr float fromMiddle = 4.05F; // on the edge of the stage
    constexpr float stage = 1;          // its height
    constexpr float between = 29;       // degrees
    for (std::size_t i = 0; i < people.size(); ++i) {
        SceneObject* const one = FighterModelController::CreateGymFighter(people[i], &cage);
        if (!one) continue;
        // Centres the row on angle 0: nine people stand from -116 to 116 degrees, with the fifth
        // at 0. A missing model leaves its place empty, because the angle follows the index.
        const float angle = (static_cast<float>(i) - static_cast<float>(people.size() - 1) / 2) * between;
        const Quaternion turn = Quaternion::FromEuler({0, angle, 0});
        one->SetPosition(turn * Vector3(0, 0, fromMiddle) + Vector3(0, stage, 0));
        one->SetRotation(Quaternion::FromEuler({0, angle + 180, 0}));
        one->GetOrAddComponent<AnimatorCommunicator>()->DisplayMoves({UI_Fighter_Moves::CROWD_COLLECTION});
    }
}
}
