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

// Who has won the tournament, in the light of his colour.
class TVTTournamentWinnerDisplay : public Component {
public:
    void Display(const std::shared_ptr<TeamData>& winningTeam); // null while nobody has

    DESCRIBED(TVTTournamentWinnerDisplay)

private:
    Ref<SceneObject> winner, undecidedLabel;
    Ref<TeamBadge> winnerBadge;
    Ref<TVTTeamNameDisplay> nameDisplay;
    Ref<ui::Widget> edgeBloom;
    std::vector<Ref<ui::Widget>> fireworks;
};

// The tournament that ends the season, where the best teams meet. It is about the team from which the
// player came here; without a subject that is his own.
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
    std::shared_ptr<TVTTournament> tournament; // which it follows while it is in view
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
