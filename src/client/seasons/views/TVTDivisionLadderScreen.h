#pragma once

#include "base/engine/Template.h"
#include "client/screens/views/VekScreen.h"
#include "client/seasons/SeasonStanding.h"

namespace tolvex {

class MultiCurrencyDisplay;
class TVTDivisionDisplay;
class TVTTeamNameDisplay;
class TeamBadge;
namespace ui {
class Button;
class Label;
class ProgressBar;
class Widget;
}

// One step of the ladder: a division, its number of teams, and the reward for reaching it the first time.
class TVTDivisionLadderElement : public Component {
public:
    Delegate<TVTDivisionLadderElement&> onClaim;

    void Init(std::int32_t divisionID, const SeasonStanding& standing);
    struct RewardState {
        bool divisionHasReward, availableToClaim, claimed;
    };
    void UpdateRewardState(RewardState state);
    std::int32_t DivisionID() const { return division; }

    void OnClaim() { onClaim(*this); }

    DESCRIBED(TVTDivisionLadderElement)

private:
    void ShowPlace(std::int32_t score, std::int32_t requirement, bool isCurrent);
    void ShowReward(std::int32_t requirement);

    std::int32_t division = 0;
    bool userHasReachedDivision = false;
    bool isHere = false; // the player's team is in this division

    Ref<TVTDivisionDisplay> divisionDisplay;
    Ref<SceneObject> curtain, currentDivisionIndicators;
    Ref<ui::Label> requiredPointsLabel, divisionStatisticsLabel;
    Ref<MultiCurrencyDisplay> rewardDisplay;
    Ref<SceneObject> rewardParent, claimButton, claimedIndicator;
    Ref<ui::Label> betaSeasonLabel, reachToUnlockLabel, tournamentQualificationDisclaimer;
};

// The divisions of the season as a ladder, with the position of the player's team.
class TVTDivisionLadderScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;

    void OnShowRewards();
    void OnDivisionLeaderboard();

    DESCRIBED(TVTDivisionLadderScreen)

private:
    void ShowStatus(const GetTeamVsTeamDivisionStatusResponse* status);
    void ShowTeam();
    void OnClaimReachReward(TVTDivisionLadderElement& element);

    SeasonStanding standing;

    Ref<SceneObject> content; // hidden until the standing is loaded
    Ref<TeamBadge> teamBadge;
    Ref<TVTTeamNameDisplay> teamName;
    Ref<TVTDivisionDisplay> currentDivision;
    Ref<ui::ProgressBar> scoreBar;
    Ref<ui::Label> scoreLabel, missingLabel;
    Ref<ui::Widget> stair;
    TemplateOf<TVTDivisionLadderElement> divisionTemplate;
    Ref<SceneObject> notEligibleDisclaimer;
    Ref<ui::Button> leaderboardButton;
};

}
