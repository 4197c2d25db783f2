/*
 * Declares a screen built on FightScreen that presents the outcome of one team fight: the judges'
 * scores, both fighters' names, a statistics grid and a countdown to the next fight. EndEvening
 * and ShowStatistics are routines, so they can wait in the middle of their work, while the other
 * Show methods are plain functions that run through at once.
 */
#pragma once

#include "base/engine/Template.h"
#include "client/fights/views/FightScreen.h"

namespace tolvex {

class BreakdownStatItem;
class JudgeScore;
class RealtimeTimer;
class TVTTeamLights;
class TVTTeamNameDisplay;
class TeamBadge;
namespace ui {
class Label;
}

// The result of a fight between two teams, and the team score after it. The next fight follows automatically.
class TVTResultScreen : public FightScreen {
public:
    void Init() override;

    void ExitFightAndReturnToMatchup();

    DESCRIBED(TVTResultScreen)

private:
    void ShowScore();
    void ShowNames();
    void ShowNext();
    Routine EndEvening();
    Routine ShowStatistics();

    Ref<TeamBadge> redTeamBadge, blueTeamBadge;
    Ref<TVTTeamLights> teamLights;
    Ref<TVTTeamNameDisplay> redFighterTeamName, blueFighterTeamName;
    Ref<ui::Label> scoreLabel, condition, redFighterName, blueFighterName, nextWeightClass;
    Ref<SceneObject> redFighterWinnerIndicator, blueFighterWinnerIndicator, judgesScore, nextFightContainer;
    std::vector<Ref<JudgeScore>> judgesScoreElements;
    Ref<SceneObject> statsGrid;
    TemplateOf<BreakdownStatItem> statItemTemplate;
    Ref<RealtimeTimer> nextFightTimer;
    bool exitFightSpamLock = false;
};

}
