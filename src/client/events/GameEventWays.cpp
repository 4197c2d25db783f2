/*
 * Decides where a player goes from an event: to a tournament screen, to a popup that explains an
 * obstacle, or to the event's details, and separately to its fights. Open tries the cases in a
 * fixed order, and the first that applies ends the call. ToFights opens nothing itself but returns
 * the action, so a caller can test whether there is a way and take it later. The small templates
 * turn a destination into a function without arguments, which a delegate can hold.
 */
#include "client/events/GameEventWays.h"

#include "client/events/Screens.h"
#include "client/fightclubs/Screens.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/player/UserUnlocks.h"
#include "client/privatetournaments/Screens.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/social/teams/Screens.h"
#include "client/tournaments/Screens.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

template<VekScreen_Type screen>
void GoTo() {
    ScreensManager::Instance().Open(screen);
}

template<bool ofEvent>
void GoToFightClub() {
    ScreensManager::Instance().Open(Screens::Fight_FightClub_FightClubSelectionWatch, ofEvent);
}

bool NeedsTeam(const GameEventData& event) {
    return event.EventScope() == GameEventScope::Team && !UserController::UserTeam().IsOnTeam();
}

// Why the player can't take part; empty if they can.
std::string WhyNot(const GameEventData& event) {
    using namespace Screens_Popup_GameEventCenter;
    const auto type = event.EventType();
    // A member of a team skips this check, since NeedsTeam is already false for them.
    if (NeedsTeam(event) && !UserController::UserUnlocks().IsUnlocked(Unlocks::Teams)) {
        const auto chapter = ManagerJourneyController::GetChapterNumberToUnlock(Unlocks::Teams);
        return chapter ? CannotEnterTeamEvent(*chapter) : std::string(CannotEnterGeneric);
    }
    const bool isClub = type == GameEventType::Fightclub || type == GameEventType::TeamFightclub;
    // Other types of event have nothing more to unlock, so they end here with the empty string
    // that means yes.
    if (!isClub || UserController::UserUnlocks().IsUnlocked(Unlocks::FightClub)) return {};
    const auto chapter = ManagerJourneyController::GetChapterNumberToUnlock(Unlocks::FightClub);
    return chapter ? CannotEnterFightClubEvent(*chapter) : std::string(CannotEnterGeneric);
}

}

void GameEventWays::Open(const GameEventController::Pointer& event) {
    // Private tournaments leave before the checks, so neither a missing team nor a locked feature
    // stops them here.
    if (event->EventType() == GameEventType::PrivateTournament)
        return GoTo<Screens::PrivateTournament_PrivateTournamentOverviewScreen>();
    // This comes before the invitation to join a team: a player who hasn't unlocked teams is told
    // about the chapter and isn't sent to a screen that they can't use yet.
    if (const std::string why = WhyNot(*event); !why.empty()) return PopupSystem::Instance().ShowMessagePopup(why);
    if (NeedsTeam(*event))
        return PopupSystem::Instance().ShowMessagePopup(Screens_Popup_GameEventCenter::JoinTeamFirst,
                                                        &GoTo<Screens::Teams_JoinTeam>);
    if (event->EventType() == GameEventType::OfficialTournament)
        return GoTo<Screens::Fight_Tournament_TournamentFighterSlotsScreen>();
    if (event->gameEventStorageData().IsMajorEvent)
        ScreensManager::Instance().Open(Screens::GameEvents_GameEventDetails, event);
    else
        PopupSystem::Instance().Show(Popups::MinorGameEventDetails, event);
}

Delegate<> GameEventWays::ToFights(const GameEventData& event) {
    if (!event.HasBackendData() || event.GetGameEventTiming() != GameEventTiming::Active) return {};
    switch (event.EventType()) {
    case GameEventType::Fightclub:
        return &GoToFightClub<true>;
    case GameEventType::TeamFightclub:
        return &GoToFightClub<false>;
    case GameEventType::TeamOfficialTournament:
        return &GoTo<Screens::Fight_Tournament_TournamentFighterSlotsScreen>;
    default:
        return {};
    }
}

}
