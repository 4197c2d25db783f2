#include "client/training/views/SimpleTrainingScreen.h"

namespace tolvex {

DESCRIBE(SimpleTrainingScreen) {
    d.Base<TrainingPlanScreen>()
        .Field("machine", &SimpleTrainingScreen::machine)
        .Field("trainer", &SimpleTrainingScreen::trainer)
        .Field("choice", &SimpleTrainingScreen::choice)
        .Field("modules", &SimpleTrainingScreen::modules)
        .Handler("CloseModules", &SimpleTrainingScreen::CloseModules);
}

void SimpleTrainingScreen::Init() {
    TrainingPlanScreen::Init();
    machine->OnPressed += {this, [this] { OpenModule(equipmentModule); }};
    trainer->OnPressed += {this, [this] { OpenModule(trainerModule); }};
    CloseModules();
}

void SimpleTrainingScreen::ShowPlan() {
    TrainingPlanScreen::ShowPlan();
    UpdateStart();
    const TrainingSkill* const skill = Plan().ChosenSkill();
    if (!skill) return;
    machine->Show(Plan().ChosenEquipment(), *skill);
    trainer->Show(Plan().ChosenTrainer(), *skill);
}

// Before what is in the way lies open, the start leads there.
void SimpleTrainingScreen::UpdateStart() {
    const bool isInTheWay = modules->ActiveSelf() && Plan().Validity() != TrainingSessionValidity::Valid;
    start->SetInteractable(!isStarting && !isInTheWay);
}

void SimpleTrainingScreen::OpenModule(const Ref<TrainingComponentModule>& module) {
    if (!Plan().ChosenSkill()) return;
    choice->SetActive(false);
    modules->SetActive(true);
    equipmentModule->Object().SetActive(module == equipmentModule);
    trainerModule->Object().SetActive(module == trainerModule);
    UpdateStart();
}

void SimpleTrainingScreen::CloseModules() {
    choice->SetActive(true);
    modules->SetActive(false);
    UpdateStart();
}

void SimpleTrainingScreen::HandleObstacle(TrainingSessionValidity obstacle) {
    using enum TrainingSessionValidity;
    switch (obstacle) {
    case NoBoughtEquipmentGoodEnough:
        // Only a better gym helps when this one allows no better equipment.
        if (Plan().ChosenEquipment()->IsMaxedForCurrentGymTier()) return TrainingPlanScreen::HandleObstacle(obstacle);
        return OpenModule(equipmentModule);
    case NoEquipmentBought:
    case NoEquipmentPlaced:
    case NoEquipmentFree:
    case NoEquipmentFreeNoAvailableToBuy:
    case EquipmentIsNotFreeBecOfUpgrading:
        return OpenModule(equipmentModule);
    case NoPlacedEquipmentGoodEnough:
        RefreshPlan(); // which proposes the better one
        return OpenModule(equipmentModule);
    case BestTrainerNotGoodEnough:
        Plan().ProposeTrainerForHire();
        ShowPlan();
        return OpenModule(trainerModule);
    case NoTrainerBought:
    case NoTrainerFree:
        return OpenModule(trainerModule);
    default:
        TrainingPlanScreen::HandleObstacle(obstacle);
    }
}

}
