#pragma once

#include "base/ui/Page.h"
#include "client/fightclubs/views/FightClubFighterInformation.h"
#include "client/foundation/CountDownTimer.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

namespace ui {
class ListView;
}

// The player's fighters with their club status and the available actions.
class FightClubSelectionBase : public ScreenOf<bool> {
public:
    void Open() override;
    void RefreshScreen() override;
    void Hidden() override;

    DESCRIBED(FightClubSelectionBase)

protected:
    using ParticipantPointer = TournamentController::FightClub::ParticipantPointer;
    bool IsEventMode() const { return Subject(); } // the list shows the clubs of the game event
    bool HasEventEnded() const;                    // if so, tells the player

    // Filters and sorts the fighters for the list.
    virtual std::vector<ParticipantPointer> GetProcessedData(std::vector<ParticipantPointer> all) const = 0;
    virtual FightClubEntry EntryFor(const ParticipantPointer& participant) = 0;
    void RefreshElements();
    // Opens the place where the fighters of a club meet.
    static void EnterFightClub(std::optional<std::int64_t> id);

    bool spamLatch = false; // an action is running

private:
    void Follow(bool follows);
    void Load(ui::Page page);
    void ShowParticipants();
    void OnFighterInfoButton(ui::ListRow& row);
    void HandleUpdated(const ParticipantPointer&) { ShowParticipants(); }
    void HandleBracket(const TournamentBracketDTO&) { ShowParticipants(); }

    Ref<ui::ListView> fighterTable;
    Ref<ui::Label> noContentLabel, ticketsAvailableLabel;
    Ref<SceneObject> standardPeripherals, eventModePeripherals;
};

// Fighters who are or were in a club.
class FightClubSelectionWatch : public FightClubSelectionBase {
public:
    void RefreshScreen() override;

    void OnJoin();
    void OnEventTickets();

    DESCRIBED(FightClubSelectionWatch)

protected:
    std::vector<ParticipantPointer> GetProcessedData(std::vector<ParticipantPointer> all) const override;
    FightClubEntry EntryFor(const ParticipantPointer& participant) override;

private:
    void Claim(const ParticipantPointer& participant);
};

// Fighters who can join a club.
class FightClubSelectionJoin : public FightClubSelectionBase {
public:
    void RefreshScreen() override;

    DESCRIBED(FightClubSelectionJoin)

protected:
    std::vector<ParticipantPointer> GetProcessedData(std::vector<ParticipantPointer> all) const override;
    FightClubEntry EntryFor(const ParticipantPointer& participant) override;

private:
    bool HasTicketFor(const FighterInfo& fighter) const;
    void EndChoice();
    void Choose(const FighterPointer& fighter);
    void WarnOfTeamEvent(const FighterPointer& fighter);
    void OpenJoinPopup(const FighterPointer& fighter);
    void Join(const FighterPointer& fighter);
    void OfferTickets(const FighterPointer& fighter);

    Ref<ui::Label> joinCostLabel;
    CountDownTimer eventEnd;
};

}
