#include "client/appearance/FighterFigure.h"

#include "client/appearance/FighterModelController.h"

namespace tolvex {

DESCRIBE(FighterFigure) {
    d.Base<ui::StudioView>().Field("facing", &FighterFigure::facing);
}

void FighterFigure::Show(const AppearanceData& look) {
    if (Model() && isMale == look.IsMale) return FighterModelController::Update(*Model(), look);
    isMale = look.IsMale;
    SceneObject* const fighter = FighterModelController::CreateFighter(look);
    if (fighter) {
        fighter->SetLocalRotation(Quaternion::FromAxis({0, 1, 0}, facing));
        fighter->AddComponent<AnimatorCommunicator>()->DisplayMoves({UI_Fighter_Moves::IDLE_CALM_COLLECTION}, true);
    }
    Show(fighter);
}

AnimatorCommunicator* FighterFigure::Moves() const {
    return Model() ? Model()->GetComponent<AnimatorCommunicator>() : nullptr;
}

}
