#pragma once

#include "client/fightclubs/FightClub.h"
#include "client/fightclubs/views/FightClubWorldParent.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class MultiCurrencyDisplay;
class RealtimeTimer;
namespace ui {
class Button;
class Label;
class ProgressBar;
}

// A name over somebody in the club, and how much strength his fights have left.
class FightClubFighterSlot : public Component {
public:
    void Show(const FightClubWorldParent::Corner& corner, bool isUserFighter);

    DESCRIBED(FightClubFighterSlot)

private:
    Ref<ui::Label> firstNameLabel, lastNameLabel;
    Ref<ui::ProgressBar> healthBar;
    Ref<SceneObject> winnerGlow;
};

// In a club: who is there, who meets whom, and how long it is until the next fight, into which the player is taken by
// itself.
class FightClubVoid : public VekScreen {
public:
    // The club that was opened last.
    static void Enter();
    // Fetches what a fighter has earned in a club, and shows it.
    static void ClaimPrize(const TournamentController::FightClub::ParticipantPointer& participant,
                           const Delegate<bool>& done);

    void RefreshScreen() override;
    void Hidden() override;
    void OnBack() override;
    void LateFrame() override;

    void OnOpenGameplan();
    void OnClaim();

    DESCRIBED(FightClubVoid)

private:
    using Club = TournamentController::FightClub::ClubPointer;
    using Participant = TournamentController::FightClub::ParticipantPointer;

    void FetchBrackets();
    void ShowClub();
    void UpdateUIElements();
    void HandleBracket(const TournamentBracketDTO&) { ShowClub(); }
    void HandleStage() { ShowClub(); }
    void HandleTime(std::int64_t) { ShowClub(); }
    void HandleParticipant(const Participant&) { UpdateUIElements(); }
    void ShowResult();
    void Follow(bool follows);
    bool MustCloseGameplan() const;
    SceneObject& SlotOf(std::int64_t fighter);

    Ref<ui::Label> waitingForStagelabel, waitingForStageSubTitle;
    Ref<RealtimeTimer> NextFightTimer;
    Ref<SceneObject> gameplanButtonObj, slots;
    Ref<MultiCurrencyDisplay> prize;
    Ref<ui::Button> claim;
    Club club;
    std::map<std::int64_t, Ref<SceneObject>> slotOfFighter;
    bool isPlanning = false; // the game plan lies over it
};

}
