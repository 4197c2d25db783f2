#include "client/fights/views/ArenaFighterOutfitter.h"

#include "base/engine/animation/Animator.h"
#include "base/engine/animation/SkinnedRenderer.h"
#include "client/appearance/FighterModelController.h"

namespace tolvex {

namespace {

void Colour(const SceneObject& fighter, const char* part, Color color) {
    if (SceneObject* worn = fighter.Find(part)) worn->GetComponent<SkinnedRenderer>()->colors.at(0) = color;
}

}

SceneObject* OutfitFighter(const FighterInfo& fighter, bool isRedCorner, SceneObject* parent) {
    const AppearanceData look(fighter.ID(), *fighter.fighterSimpleDTO()->Info);
    SceneObject* const made = FighterModelController::CreateFighter(look, parent);
    made->GetComponent<Animator>()->SetController(
        AnimatorController::Get(look.IsMale ? "Animators/FightingMan" : "Animators/FightingWoman"));
    const Color corner = isRedCorner ? Color::FromBytes(0xB3, 0x20, 0x1F) : Color::FromBytes(0x23, 0x50, 0xA8);
    Colour(*made, "gloves", corner);
    Colour(*made, "shorts", corner);
    return made;
}

}
