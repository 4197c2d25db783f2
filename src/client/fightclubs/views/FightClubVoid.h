#pragma once

#include "client/fightclubs/FightClub.h"
#include "client/fightclubs/views/FightClubWorldParent.h"
#include "client/screens/views/PageInScene.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class MultiCurrencyDisplay;
class RealtimeTimer;
namespace ui {
class Button;
class Label;
class ProgressBar;
}

// A fighter's name above their head, and their remaining energy; a loading wheel until somebody reaches the place.
class FightClubFighterSlot : public Component {
public:
    void Show(const FightClubWorldParent::Corner& corner, bool isUserFighter);
    void ShowAwaited();

    DESCRIBED(FightClubFighterSlot)

private:
    Ref<ui::Label> firstNameLabel, lastNameLabel;
    Ref<ui::ProgressBar> healthBar;
    Ref<SceneObject> winnerGlow, highlight, loadingWheel;
};

// Inside a club: the fighters, the pairings, and the time until the next fight, which opens automatically.
class FightClubVoid : public ScreenOf<TournamentController::FightClub::ClubPointer>, public IPageInScene {
public:
    // Claims a fighter's prize from a club, and shows it.
    static void ClaimPrize(const TournamentController::FightClub::ParticipantPointer& participant,
                           const Delegate<bool>& done);

    bool IsSceneLoaded() const override;
    void LoadScene(const Delegate<>& onLoaded) override;
    void RefreshScreen() override;
    void Hidden() override;
    void OnBack() override;
    void LateFrame() override;

    void OnOpenGameplan();
    void OnClaim();

    DESCRIBED(FightClubVoid)

private:
    using Participant = TournamentController::FightClub::ParticipantPointer;

    void FetchBrackets();
    void ShowClub();
    void UpdateUIElements();
    void HandleBracket(const TournamentBracketDTO&) { ShowClub(); }
    void HandleTime(std::int64_t) { ShowClub(); }
    void HandleParticipant(const Participant&) { UpdateUIElements(); }
    void ShowResult();
    void Follow(bool follows);
    bool MustCloseGameplan() const;
    void ShowStageNames();
    template<class Id>
    FightClubFighterSlot& SlotFor(std::map<Id, Ref<SceneObject>>& known, const Id& id);

    Ref<ui::Label> waitingForStagelabel, waitingForStageSubTitle;
    Ref<RealtimeTimer> NextFightTimer;
    Ref<SceneObject> gameplanButtonObj, slots;
    Ref<MultiCurrencyDisplay> prize;
    Ref<ui::Button> claim;
    std::map<std::int64_t, Ref<SceneObject>> slotOfFighter;
    std::map<FightClubWorldParent::Place, Ref<SceneObject>> awaitedSlots;
    std::vector<Ref<SceneObject>> stageNames;
    bool isPlanning = false; // the game plan is open above this screen
};

}
