#pragma once

#include "base/engine/Template.h"
#include "base/ui/Label.h"
#include "client/fights/TrainerTipsHelper.h"
#include "client/fights/views/FightScreen.h"

namespace tolvex {

class BreakdownStatItem;
class FightResultNavigationsPanel;

ENUMERATION(BreakdownViewingMode, std::int32_t, BetweenRounds = 0, LastRound = 1, FightSummary = 2);

// What both fighters tried, by kinds of moves, and what came of it: between two rounds of the round before, and after the
// fight of its last round or of all of it.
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
    // What comes after a defeat: ways to get better, and what the trainer saw.
    void TogglePrePopups();
    void SetupTrainerTips();
    void ShowTipsButton();

    BreakdownViewingMode currentBreakdownViewingMode = BreakdownViewingMode::LastRound;
    Ref<ui::Label> roundTimeLabel, viewModeLabel, redFighterName, blueFighterName, leftPoints, rightPoints;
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
