/*
 * Suggests ways to improve a fighter: training, mental training or disciplines. Refresh writes the
 * tip for the fighter in the subject and shows the disciplines only where they are available. Each
 * handler hides the popup and then has ArenaVisit leave for the chosen screen.
 */
#include "client/fights/views/FightLossImprovmentPopup.h"

#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "client/disciplines/Screens.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fights/views/ArenaVisit.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/ScreensManager.h"
#include "client/training/TrainingController.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FightLossImprovmentPopup, PopupPanel) {
    FIELDS(description, disciplineSection);
    HANDLERS(OpenTrainingScreen, OpenMentalTrainingScreen, OpenDisciplinesCollectionScreen);
}

void FightLossImprovmentPopup::Refresh() {
    description->SetText(Screens_Popup_FightLossImprovment::ManagerTip(ui::Markup::Escape(Subject()->GetFullName())));
    // Both the player and this fighter must have unlocked disciplines.
    disciplineSection->SetActive(UserController::UserUnlocks().IsUnlocked(Unlocks::Disciplines) &&
                                 Subject()->IsDisplinesUnlocked());
}

void FightLossImprovmentPopup::OpenTrainingScreen() {
    Hide();
    ArenaVisit& visit = ArenaVisit::Instance();
    // The ID is read now and kept in the lambda, so that opening the screen doesn't depend on the
    // popup, which is already hidden.
    visit.LeaveFor({&visit, [id = Subject()->ID()] { TrainingController::OpenTrainingScreen(id); }});
}

void FightLossImprovmentPopup::OpenMentalTrainingScreen() {
    Hide();
    ArenaVisit& visit = ArenaVisit::Instance();
    visit.LeaveFor({&visit, [fighter = Subject()] { NavigationBundlesHelper::OpenMentalTraining(fighter); }});
}

void FightLossImprovmentPopup::OpenDisciplinesCollectionScreen() {
    Hide();
    ArenaVisit::Instance().LeaveFor(
        [] { ScreensManager::Instance().Open(Screens::Disciplines_DisciplinesCollectionScreen); });
}

}
