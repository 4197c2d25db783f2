#pragma once

#include "base/ui/ListView.h"
#include "client/screens/Screen.h"
#include "client/tournaments/OfficialTournaments.h"

namespace tolvex {

struct LogEntry;
namespace ui {
class Label;
}

// The week's tournament as it looks to the program: who is in it, what comes of its brackets, what each stage pays.
class TestTournaments : public Component {
public:
    VekScreen_Type openScreen = Screens::NotDefined; // to see in place of all this

    void OnTest();
    void OnJoinTournament();
    void UpdateTournaments();
    // To a minute after the next fights, for those who may.
    void ProceedTournament();

    void Started() override;
    void Destroyed() override;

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
