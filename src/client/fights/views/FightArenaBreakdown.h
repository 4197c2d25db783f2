#pragma once

#include "base/engine/Template.h"
#include "base/ui/Label.h"
#include "client/fights/TrainerTipsHelper.h"
#include "client/fights/views/FightScreen.h"

namespace tolvex {

class BreakdownStatItem;
class FightResultNavigationsPanel;

ENUMERATION(BreakdownViewingMode, std::int32_t, BetweenRounds = 0, LastRound = 1, FightSummary = 2);

// Both fighters' attempts and successes by kind of move: between rounds for the last round, and after the fight for the
// last round or the whole fight.
class FightArenaBreakdown : public FightScreen {
public:
    void Init() override;
    void ReturnTo() override;
    void Hidden() override;

    void OnToggleViewMode();
    void ShowAvailableTrainerTips();
    void OnShareDeepLink();

    DESCRIBED(FightArenaBreakdown)

private:
    void ShowTexts();
    void ShowPoints();
    void ShowLines();
    Routine PopulateRound();
    BreakdownScore ScoreOf(const ParticipantData& side) const;
    std::int32_t PointsOf(bool red) const;
    void Proceed();
    // Shown after a defeat: ways to improve, and the trainer's tips.
    void TogglePrePopups();
    void SetupTrainerTips();
    void ShowTipsButton();

    BreakdownViewingMode currentBreakdownViewingMode = BreakdownViewingMode::LastRound;
    Ref<ui::Label> roundTimeLabel, viewModeLabel, redFighterName, blueFighterName, leftPoints, pointsTitle, rightPoints;
    Ref<SceneObject> viewModeButton, roundGrid, trainerTips, tipsRedDot, ShareFightButton;
    TemplateOf<BreakdownStatItem> statTemplate;
    Ref<FightResultNavigationsPanel> fightResultNavigationsPanel;
    std::vector<Ref<BreakdownStatItem>> statItems;
    RoutineHandle population;
    FighterPointer ownedFighter, opponentFighter;
    std::vector<TrainerTipsActivateType> tips;
    bool isTrainerTalking = false;
};

}
