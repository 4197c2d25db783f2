#include "client/recruiting/views/SigningScreen.h"

#include "client/fighters/RosterScreens.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/player/CohortsABTestingController.h"
#include "client/recruiting/IRecruitableFighterService.h"
#include "client/recruiting/Screens.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

// The player may meanwhile have signed somebody else on another device. But if the response to the first try was lost,
// this fighter may be in the gym already, and only the server can tell.
void SigningScreen::Sign() {
    const Gym& gym = *Gym::Current();
    if (!hasAsked && gym.IsRosterFull()) return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::roaster_full);
    if (!hasAsked && !gym.IsTheLowestPopulatedWeightClass(Subject()->WeightClassId()))
        return PopupSystem::Instance().ShowMessagePopup(
            Screens_Recruitment::CantRecruitNotTheLowestPopulatedWeightClass);
    hasAsked = true;
    Service::Get<IRecruitableFighterService>().CompleteRecruitmentFlow(Subject(), {this, &SigningScreen::Welcome});
}

// Returns to where the recruiting started, and shows the fighter.
void SigningScreen::Welcome(const FighterPointer& fighter) {
    ScreensManager& screens = ScreensManager::Instance();
    if (screens.CurrentScreen() != this) return;
    const VekScreen_Type from = Subject()->IsBonusFighter ? Screens::Main
                                : CohortsABTestingController::IsNewRecruitingFlowTestActive()
                                    ? Screens::Roster_Index
                                    : Screens::Recruit_Recruit;
    screens.ReturnToScreentype(from, Screens::Main);
    PopupSystem::Instance().Show(Popups::RecruitSuccessPopup, fighter);
}

}
