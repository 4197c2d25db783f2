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

namespace {

// The player may meanwhile have signed somebody else on another device.
std::string ReasonAgainst(const RecruitableFighter& recruit) {
    const Gym& gym = *Gym::Current();
    if (gym.IsRosterFull()) return Screens_Popup::roaster_full;
    return gym.IsTheLowestPopulatedWeightClass(recruit.WeightClassId())
               ? std::string()
               : std::string(Screens_Recruitment::CantRecruitNotTheLowestPopulatedWeightClass);
}

}

// If the response to the first try was lost, the fighter may be in the gym already. Then only the server can tell.
void SigningScreen::Sign() {
    if (const std::string reason = hasAsked ? std::string() : ReasonAgainst(*Subject()); !reason.empty())
        return PopupSystem::Instance().ShowMessagePopup(reason);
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
