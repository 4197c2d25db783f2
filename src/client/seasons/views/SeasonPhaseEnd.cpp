/*
 * Tells the player with a popup that the phase of their action is over, and hands the popup
 * ReturnToSeason as its callback. The two public functions differ just in the message.
 */
#include "client/seasons/views/SeasonPhaseEnd.h"

#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/seasons/Screens.h"
#include "client/seasons/SeasonClock.h"
#include "texts/Popups.h"
#include "texts/TeamVsTeam.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

void ReturnToSeason() {
    ScreensManager::Instance().ReturnToScreentype(Screens::TeamVsTeam_LandingScreen, Screens::Main);
}

}

void LeaveEndedRegistration() {
    PopupSystem::Instance().ShowMessagePopup(Screens_RegistrationScreen::RegistraionEnded, &ReturnToSeason);
}

void LeaveEndedReview() {
    // Read at the time of the call, so it names the phase that is current by then, next to the
    // fixed name of the review phase.
    const std::string now = TVTPhaseInformation::GetPhaseName(SeasonClock::GetCurrentPhase());
    PopupSystem::Instance().ShowMessagePopup(
        Screens_Popup_TeamVsTeamPopupMessages::CurrentTeamVsTeamPhaseEndedMessage(Game_TeamVsTeamPhase::Review, now),
        &ReturnToSeason);
}

}
