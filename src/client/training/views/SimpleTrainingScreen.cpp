/*
 * Shows the plan with two compact modules, one for the machine and one for the trainer, and opens
 * the detailed module of either when it is pressed or stands in the way. ShowPlan lets the base
 * class draw first and then fills the compact modules. HandleObstacle opens the module that can
 * solve an obstacle and keeps that obstacle in ledTo, from which UpdateStart decides whether start
 * can be pressed.
 */
#include "client/training/views/SimpleTrainingScreen.h"

namespace tolvex {

DESCRIBE(SimpleTrainingScreen, TrainingPlanScreen) {
    FIELDS(machine, trainer, choice, modules);
    HANDLERS(CloseModules);
}

void SimpleTrainingScreen::Init() {
    TrainingPlanScreen::Init();
    machine->OnPressed += {this, [this] { OpenModule(equipmentModule); }};
    trainer->OnPressed += {this, [this] { OpenModule(trainerModule); }};
    CloseModules();
}

void SimpleTrainingScreen::ShowPlan() {
    TrainingPlanScreen::ShowPlan();
    // The base class has just set the start button by its own, looser rule, so this must come
    // after it.
    UpdateStart();
    const TrainingSkill* const skill = Plan().ChosenSkill();
    if (!skill) return CloseModules();
    machine->Show(Plan().ChosenEquipment(), *skill);
    trainer->Show(Plan().ChosenTrainer(), *skill);
    LightObstacle(*machine, *trainer);
}

// The button leads to the first obstacle, and then to the next one.
void SimpleTrainingScreen::UpdateStart() {
    // Pressing start again would lead to the module that is already open. Example: NoEquipmentFree
    // opens the equipment module and disables start; when the plan is drawn again with
    // NoTrainerFree, this differs from ledTo and start works again.
    const bool hasLed = modules->ActiveSelf() && Plan().Validity() == ledTo;
    start->SetInteractable(!IsBodyShut() && !SkillToPress() && !hasLed);
}

void SimpleTrainingScreen::LeadTo(const Ref<TrainingComponentModule>& module) {
    OpenModule(module);
    // Must follow OpenModule, which resets ledTo. The validity is read anew because HandleObstacle
    // may have changed the plan after it received the obstacle.
    ledTo = Plan().Validity();
    UpdateStart();
}

void SimpleTrainingScreen::OpenModule(const Ref<TrainingComponentModule>& module) {
    if (!Plan().ChosenSkill()) return;
    choice->SetActive(false);
    modules->SetActive(true);
    equipmentModule->Object().SetActive(module == equipmentModule);
    trainerModule->Object().SetActive(module == trainerModule);
    ledTo.reset();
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
        // If this gym allows no better equipment, only a better gym helps.
        if (Plan().ChosenSkill()->IsSkillMaxedForCurrentGymTier()) return TrainingPlanScreen::HandleObstacle(obstacle);
        return LeadTo(equipmentModule);
    case NoEquipmentBought:
    case NoEquipmentPlaced:
    case NoEquipmentFree:
    case NoEquipmentFreeNoAvailableToBuy:
    case EquipmentIsNotFreeBecOfUpgrading:
        return LeadTo(equipmentModule);
    case NoPlacedEquipmentGoodEnough:
        RefreshPlan(); // this proposes the better one
        return LeadTo(equipmentModule);
    case BestTrainerNotGoodEnough:
        Plan().ProposeTrainerForHire();
        ShowPlan();
        return LeadTo(trainerModule);
    case NoTrainerBought:
    case NoTrainerFree:
        return LeadTo(trainerModule);
    default:
        TrainingPlanScreen::HandleObstacle(obstacle);
    }
}

}
