/*
 * Declares the page for one team's season, whose data arrives in separate steps: the team, its
 * standing, and the IDs of its matches. Each step has its own member that is empty until then, and
 * the drawing methods test these members instead of waiting for all of them. UpdateScreen requests
 * the standing anew, while ShowSeason only redraws what is held.
 */
#pragma once

#include "client/screens/views/VekScreen.h"
#include "client/seasons/views/TVTLandingElements.h"

namespace tolvex {

class RedDotComponent;
class TVTDivisionDisplay;
class TVTTeamNameDisplay;
class TeamBadge;
namespace ui {
class Button;
}

// A team's main screen for the season: its standing, its next match, its rewards, and buttons to all of these. Without
// a subject it shows the player's own team. Players who aren't members see only the standing.
class TVTLandingScreen : public ScreenOf<std::optional<std::int64_t>> {
public:
    void Init() override;
    void RefreshScreen() override;
    void Hidden() override;

    // Does nothing unless the reward is claimable at that moment.
    void OnClaim();
    void OnRegistration();
    void OnReview();
    void OnNextMatchup();
    void OnLastMatchup();
    void OnBrackets();
    void OnTeamRoster();
    void OnDivisions();
    void OnTeamRecord();
    void ShowBetaPopup();

    DESCRIBED(TVTLandingScreen)

private:
    void UpdateScreen();
    void ShowTeam(const std::shared_ptr<TeamData>& team);
    void ShowMissingSeason();
    void ShowDivisionStatus(const GetTeamVsTeamDivisionStatusResponse* status);
    void RefreshNextMatchupAvailability(std::optional<std::int64_t> last, std::optional<std::int64_t> next);
    void ShowSeason();
    void UpdateSeasonStatus();
    void UpdateSeasonProgress();
    // Call only with a loaded standing.
    std::string DivisionSubtitle() const;
    void UpdateSeasonReward();
    void UpdateButtons();
    void HandleStageRewards(GameEventType type);
    void HandleEvents(const GameEventController::Events&) { UpdateScreen(); }
    // True may be passed repeatedly; each handler stays registered once.
    void Listen(bool isHere);
    bool IsMember() const;
    // Null also while the match is still loading.
    MatchupPointer NextMatchup() const;
    bool IsNextMatchupLive() const;
    void OpenWithRoster(VekScreen_Type screen);
    // Covers the screen as soon as it is called, so call it only together with the request that
    // takes the result.
    Delegate<const MatchupPointer&> OpensMatchup(const std::string& textWithoutOne);

    // Set once in Init; 0 if the player has no team.
    std::int64_t teamId = 0;
    std::shared_ptr<TeamData> teamData; // null until it is loaded
    // Empty until the first answer; later failures keep the old value.
    std::optional<SeasonStanding> standing;
    // Lags a few seconds behind a change of phase. While it differs from the current phase, a
    // missing next match isn't explained to the player.
    std::optional<TeamVsTeamPhase> phaseOfMatchups; // whose last and next match are loaded

    Ref<TeamBadge> backgroundBadge, teamBadge;
    Ref<TVTTeamNameDisplay> teamNameDisplay;
    Ref<TVTLandingTimeline> timeline;
    Ref<TVTLandingSeasonStatus> seasonStatus;
    Ref<TVTLandingRewardSection> rewardSection;
    Ref<SceneObject> seasonProgressSection, division;
    Ref<TVTDivisionDisplay> seasonProgress, headStartBadge;
    Ref<ui::Label> divisionSubtitle;
    Ref<SceneObject> headStartDisclaimer;
    Ref<SceneObject> missingSeasonLabel, firstSeasonTeaserParent;
    Ref<RealtimeTimer> firstSeasonTeaserTimer;
    Ref<ui::Button> registrationButton, reviewButton, nextMatchupButton, lastMatchupButton, bracketsButton;
    Ref<ui::Button> divisionsButton, teamRosterButton;
    Ref<RedDotComponent> nextMatchupRedDot;
    Ref<SceneObject> nextMatchupLiveIndicator;
    Ref<SceneObject> betaDisclaimer;
};

}
