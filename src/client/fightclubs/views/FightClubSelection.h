#pragma once

#include "client/fightclubs/views/FightClubFighterInformation.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

namespace ui {
class ListView;
}

// The player's fighters as the clubs know them, with what can be done about each.
class FightClubSelectionBase : public VekScreen {
public:
    void Open() override;
    void RefreshScreen() override;
    void Hidden() override;

    DESCRIBED(FightClubSelectionBase)

protected:
    using ParticipantPointer = TournamentController::FightClub::ParticipantPointer;

    // In the order in which they are shown.
    virtual std::vector<ParticipantPointer> GetProcessedData(std::vector<ParticipantPointer> all) const = 0;
    virtual FightClubEntry EntryFor(const ParticipantPointer& participant) = 0;
    void RefreshElements();
    // Into the dark, where the fighters of a club stand.
    static void EnterFightClub(std::optional<std::int64_t> club);

    bool spamLatch = false; // something is being done

private:
    void Follow(bool follows);
    void ShowParticipants();
    void OnFighterInfoButton(ui::ListRow& row);
    void HandleUpdated(const ParticipantPointer&) { ShowParticipants(); }

    Ref<ui::ListView> fighterTable;
    Ref<ui::Label> noContentLabel, ticketsAvailableLabel;
    Ref<SceneObject> standardPeripherals, eventModePeripherals;
};

// Those who are in a club, or have been.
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

// Those who can be sent into one.
class FightClubSelectionJoin : public FightClubSelectionBase {
public:
    void RefreshScreen() override;

    DESCRIBED(FightClubSelectionJoin)

protected:
    std::vector<ParticipantPointer> GetProcessedData(std::vector<ParticipantPointer> all) const override;
    FightClubEntry EntryFor(const ParticipantPointer& participant) override;

private:
    void Choose(const FighterPointer& fighter);
    void WarnOfTeamEvent(const FighterPointer& fighter);
    void OpenJoinPopup(const FighterPointer& fighter);
    void Join(const FighterPointer& fighter);
    void OfferTickets(const FighterPointer& fighter);
};

}
