/*
 * Sets the start button after the base class has drawn the plan, so this state is the last.
 */
#include "client/training/views/TrainingScreen.h"

namespace tolvex {

DESCRIBE(TrainingScreen, TrainingPlanScreen) {}

void TrainingScreen::ShowPlan() {
    TrainingPlanScreen::ShowPlan();
    start->SetInteractable(!IsBodyShut() && Plan().Validity() == TrainingSessionValidity::Valid);
}

}
