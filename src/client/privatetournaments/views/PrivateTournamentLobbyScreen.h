/*
 * Declares the screen for a tournament that is still gathering participants, and the row type for
 * its places. The overview screen opens it with a PrivateTournamentPointer, and only while the
 * tournament is in the Recruitment state; running and finished ones go to the brackets screen
 * instead. Each row is filled from one PrivateTournamentPlace, which holds either a participant or
 * a free place.
 */
#pragma once

#include "base/ui/ListRow.h"
#include "client/fighters/FighterInfo.h"
#include "client/privatetournaments/PrivateTournamentsController.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class FighterPortrait;
class RealtimeTimer;
class SingleCurrencyDisplay;
namespace ui {
class Button;
class Label;
class ListView;
}

// A place in the lobby.
struct PrivateTournamentPlace {
    // Both Fill and IdOf receive entries in which this can be null, so it has to be tested before
    // use.
    Record<FighterSimpleDTO> fighter; // null while it is free
};

class PrivateTournamentFighterInfoElement : public ui::RowOf<PrivateTournamentPlace> {
public:
    DESCRIBED(PrivateTournamentFighterInfoElement)

protected:
    void Fill(const PrivateTournamentPlace& entry) override;
    // Free places have no fighter to take an id from, so they all report 0. The id therefore
    // identifies a participant, but it can't tell two free places apart.
    std::int64_t IdOf(const PrivateTournamentPlace& entry) const override {
        return entry.fighter ? entry.fighter->Id : 0;
    }

private:
    Ref<ui::Label> fighterName, association;
    Ref<FighterPortrait> portrait;
    Ref<SceneObject> emptyParent;
};

// The lobby before the start: the participants, and the actions for the host and the guests.
class PrivateTournamentLobbyScreen : public ScreenOf<PrivateTournamentPointer> {
public:
    void Open() override;
    void RefreshScreen() override;
    void Hidden() override;

    void StartPrivateTournament();
    void DeletePrivateTournament();
    void InviteFriendsToPrivateTournament();
    void JoinOrLeavePrivateTournament();

    DESCRIBED(PrivateTournamentLobbyScreen)

private:
    void Follow();
    void UpdateVisuals();
    void OpenFighter(ui::ListRow& row);
    void OnPrivateTournamentsUpdated(std::int64_t id);
    void OnPrivateTournamentDeleted(std::int64_t id);
    void LeaveTournament();
    void PayAndJoin();
    void OnTryToJoin();
    void JoinTournament(const FighterPointer& fighter);
    void MoveToTournamentScreen();

    Ref<ui::Label> sizeLabel, weightclassLabel, levelLabel, durationLabel, startDisclaimerLabel, creatorNameLabel,
        joinedFightersLabel, prizeNowLabel;
    Ref<SingleCurrencyDisplay> reward;
    Ref<RealtimeTimer> expireTimer;
    Ref<ui::ListView> slots;
    Ref<ui::Button> start, join;
    Ref<SceneObject> hostActionButtons;
    PrivateTournamentPointer tournamentData;
    bool isKnown = false; // to the player's list of tournaments, when this screen was opened last
};

}
