/*
 * Shows the arena and the player's tickets, and leads to the list of clubs. Both buttons open the
 * same screen; its subject is true for the event clubs and false for the regular ones.
 */
#include "client/fightclubs/views/FightClubLobby.h"

#include "base/ui/Label.h"
#include "base/ui/StudioView.h"
#include "client/events/GameEventController.h"
#include "client/fightclubs/Screens.h"
#include "client/fightclubs/views/TicketCount.h"
#include "client/screens/ScreensManager.h"
#include "texts/Tournaments.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FightClubLobby, VekScreen) {
    FIELDS(arena, ticketsLabel, eventModeButtons);
    HANDLERS(OnTap, OnTapEvent);
}

// The list is static because the caller gets a reference, which must stay valid after the call.
const std::vector<QuestAction>& FightClubLobby::ActionsToTriggerChapterQuestBanner() const {
    static const std::vector actions{QuestAction::JoinFightClub, QuestAction::SetFightClubGameplan};
    return actions;
}

void FightClubLobby::Init() {
    VekScreen::Init();
    ShowFightClubTickets(*ticketsLabel);
}

void FightClubLobby::RefreshScreen() {
    VekScreen::RefreshScreen();
    // A refresh can happen repeatedly, so the model is made only if the view has none yet.
    if (!arena->Model()) arena->Show(Template::Get("Gear/Sparring")->Make());
    ChangeCrossPanelTitle(Screens_FightClub::FightClub);
    eventModeButtons->SetActive(GameEventController::Instance().IsGameEventOngoing(GameEventType::Fightclub));
}

void FightClubLobby::OnTap() {
    ScreensManager::Instance().Open(Screens::Fight_FightClub_FightClubSelectionWatch, false);
}

void FightClubLobby::OnTapEvent() {
    ScreensManager::Instance().Open(Screens::Fight_FightClub_FightClubSelectionWatch, true);
}

}
