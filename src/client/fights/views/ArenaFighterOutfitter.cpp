#include "client/fights/views/ArenaFighterOutfitter.h"

#include "base/engine/Template.h"
#include "base/engine/animation/Animator.h"
#include "client/appearance/FighterModelController.h"

namespace tolvex {

namespace {

// Of the catalogue.
struct CornerClothes {
    std::int32_t shirt, pants, gloves;
};
constexpr CornerClothes red{5007, 5008, 5009}, blue{5001, 5002, 5003};

}

SceneObject* OutfitFighter(const FighterInfo& fighter, bool isRedCorner, SceneObject& parent,
                           const FighterInfo* beside) {
    using enum AssetEntryType;
    AppearanceData look(fighter.ID(), *fighter.fighterSimpleDTO()->Info);
    look.AvailableWearableStuff.clear(); // nobody fights with his belt on
    const CornerClothes& corner = isRedCorner ? red : blue;
    look.AddOrUpdateAssetCollection(Gloves, corner.gloves);
    if (beside) {
        const AppearanceData other(*beside->fighterSimpleDTO()->Info);
        const auto differ = [&](AssetEntryType slot, std::int32_t instead) {
            const auto worn = look.GetAssetEntryID(slot);
            if (worn && worn == other.GetAssetEntryID(slot)) look.AddOrUpdateAssetCollection(slot, instead);
        };
        differ(Pants, corner.pants);
        differ(Shirt, corner.shirt);
    }
    SceneObject* const made = FighterModelController::CreateFighter(look, &parent);
    made->GetComponent<Animator>()->SetController(
        AnimatorController::Get(look.IsMale ? "Animators/FightingMan" : "Animators/FightingWoman"));
    Template::Get(look.IsMale ? "Fighters/Ragdoll" : "Fighters/WomansRagdoll")->Make(made);
    return made;
}

}
