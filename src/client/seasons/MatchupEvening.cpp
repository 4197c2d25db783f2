/*
 * Walks through a matchup by weight class, with the shown class as its only position.
 * WatchFightLive stores the matchup and shows the given fight; LoadNextFight asks Next for the
 * class after the shown one and shows that. When none is left, a message popup leads to Leave,
 * which drops the matchup and so ends the walk. NextFightTime looks ahead along the same chain
 * without moving the position.
 */
#include "client/seasons/MatchupEvening.h"

#include "base/core/Process.h"
#include "client/device/audio/AudioManager.h"
#include "client/fights/FightManager.h"
#include "client/fights/FightScreens.h"
#include "client/screens/PopupSystem.h"
#include "client/seasons/Screens.h"
#include "client/seasons/SeasonClock.h"
#include "client/seasons/TeamVsTeamController.h"
#include "texts/Common.h"
#include "texts/Popups.h"
#include "texts/Startup.h"
#include "texts/TeamVsTeam.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

MatchupEvening& MatchupEvening::Instance() {
    return Session::Get<MatchupEvening>();
}

void MatchupEvening::WatchFightLive(const MatchupPointer& match, const TVTFightInfo& fight) {
    matchup = match;
    Show(fight);
}

void MatchupEvening::Show(const TVTFightInfo& fight) {
    // Set before the check for a fight, so that a weight class without one also moves the position
    // on. Otherwise LoadNextFight would find the same class again and again.
    shown = fight.WeightClass;
    if (!fight.FightData()) return FightManager::Instance().ShowInPlaceOfFight(Screens::TeamVsTeam_TVTVersusScreen);
    AudioManager::Instance().PlaySound(UISound::FightReady);
    FightManager::Instance().LoadFight(fight.FightData()->Id, 0, FightCategory::TeamVsTeam);
}

void MatchupEvening::LoadNextFight() {
    if (const TVTFightPointer next = Next()) return Show(*next);
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup_TeamVsTeamPopupMessages::LastMatchInTodayMatchup,
                                             {this, &MatchupEvening::Leave});
}

void MatchupEvening::Leave() {
    // From here on Matchup, Shown and Next give null, as the player no longer watches a match.
    matchup.reset();
    FightManager::Instance().LeaveArenaFor(Screens::TeamVsTeam_FaceOffScreen);
}

// Each weight class is announced before its fight, also those without one.
DateTime MatchupEvening::NextFightTime() const {
    // The earliest moment that leaves the result screen its full time, counted from now.
    const DateTime rested =
        CustomDate::ServerNow() + TimeSpan::FromSeconds(TeamVsTeamController::ResultScreenDuration());
    double announcements = 0; // in seconds
    for (TVTFightPointer next = Next(); next; next = matchup->GetNextTVTFight(next->WeightClass)) {
        // Added before the check, so the announcement of the fight itself is included. With 10
        // seconds per announcement, one class without a fight and then a fight at 20:00:00, the
        // sum is 20 and the result 19:59:40, unless the result screen lasts longer than that.
        announcements += TeamVsTeamController::VersusScreenDuration();
        if (const auto& fight = next->FightData())
            return std::max(rested, CustomDate::ToDateTime(fight->Date) - TimeSpan::FromSeconds(announcements));
    }
    // No later class has a fight, so there is no start time to wait for.
    return rested;
}

std::string MatchupEvening::FightDay(const TVTMatchup& matchup) {
    const DateTime start = matchup.BracketStartTime();
    const auto season = SeasonClock::TeamVsTeamEventData();
    // A matchup that started before the season at hand belongs to an earlier one, and its phase
    // can't be worked out from the present dates.
    if (season && start < season->StartDate()) return DeepLink::SeasonEnded;
    const TVTPhaseInformation phase = SeasonClock::GetPhaseInformation(SeasonClock::GetCurrentPhase(start));
    // Stages in a phase count from 0 but are shown from 1: the third stage gives 2 + 1 = 3.
    return Screens_TeamVsTeamScreens::FightDay(
        phase.Name(),
        Game_Common::Unit1OutOfUnit2(SeasonClock::GetStageInPhase(start, phase.PhaseEnum) + 1, phase.AmountOfStages));
}

}
