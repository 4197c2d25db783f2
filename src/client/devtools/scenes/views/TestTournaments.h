#pragma once

#include "base/ui/ListView.h"
#include "client/screens/Screen.h"
#include "client/tournaments/OfficialTournaments.h"

namespace tolvex {

struct LogEntry;
namespace ui {
class Label;
}

// Shows the client's data of this week's tournament: participants, brackets and the rewards of each stage.
class TestTournaments : public Component {
public:
    VekScreen_Type openScreen = Screens::NotDefined; // shown instead of this view

    void OnTest();
    void OnJoinTournament();
    void UpdateTournaments();
    // Advances to one minute after the next fights, if permitted.
    void ProceedTournament();

    void Started() override;

    DESCRIBED(TestTournaments)

private:
    using Entry = TournamentController::OfficialTournaments::Entry;

    void HandleLoaded();
    void ShowFighters();
    void ShowTeams(const std::vector<Entry>& teams, bool succeeded);
    void OnBracketUpdated(const TournamentBracketDTO& bracket);
    void HandleJoined(std::int64_t fighter, const TournamentDTO& tournament);
    void UpdateStatusLabel(bool success, const std::string& text);
    void HandleError(const LogEntry& entry);

    Ref<ui::Label> status;
    Ref<ui::ListView> gymFighters;
    Ref<ui::Label> tournamentsData;
    Ref<ui::Label> tournamentTickets;
    Ref<SceneObject> proceed;
};

}
