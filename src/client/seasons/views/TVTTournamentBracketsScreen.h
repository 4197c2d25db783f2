#pragma once

#include "client/screens/views/VekScreen.h"
#include "client/seasons/TeamVsTeamController.h"

namespace tolvex {

class RealtimeTimer;
class TVTBracketElement;
class TVTTeamNameDisplay;
class TVTTournamentTree;
class TeamBadge;
class ZoomListener;
namespace ui {
class Label;
class Widget;
}

// The winner of the tournament, lit in the team's colour.
class TVTTournamentWinnerDisplay : public Component {
public:
    void Display(const std::shared_ptr<TeamData>& winningTeam); // null while there is no winner

    DESCRIBED(TVTTournamentWinnerDisplay)

private:
    Ref<SceneObject> winner, undecidedLabel;
    Ref<TeamBadge> winnerBadge;
    Ref<TVTTeamNameDisplay> nameDisplay;
    Ref<ui::Widget> edgeBloom;
    std::vector<Ref<ui::Widget>> fireworks;
};

// The tournament of the best teams at the end of the season. The subject is the team from whose screen the player came;
// without one it is the player's own team.
class TVTTournamentBracketsScreen : public ScreenOf<std::optional<std::int64_t>> {
public:
    void Init() override;
    void RefreshScreen() override;
    void Hidden() override;
    bool MultiTouchEnabled() const override { return true; }

    void OnRewards();
    void OnFindMyTeam();

    DESCRIBED(TVTTournamentBracketsScreen)

private:
    void ShowMatchups(const TeamVsTeamController::Matchups* matchups);
    void UpdateCurrentStage(std::optional<TournamentStage> stage);
    void UpdateFightState(std::optional<DateTime> time, bool pointingToEndOfFight);
    void FinishTournament(const std::shared_ptr<TeamData>& winningTeam);
    void OpenDetails(TVTBracketElement& element);
    void Follow(std::shared_ptr<TVTTournament> wanted);

    std::int64_t viewedTeam = 0;
    std::shared_ptr<TVTTournament> tournament; // its timers run while this screen is visible
    bool isLoadingDetails = false;
    bool hasFoundTeam = false;

    Ref<TVTTournamentTree> tree;
    Ref<ZoomListener> zoom;
    Ref<ui::Label> liveFightLabel;
    Ref<RealtimeTimer> fightTimer;
    Ref<TVTTournamentWinnerDisplay> winnerDisplay;
    Ref<SceneObject> rewardParent, findButton;
};

}
