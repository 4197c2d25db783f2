#pragma once

#include "client/seasons/SeasonReward.h"
#include "client/seasons/TeamVsTeamController.h"

namespace tolvex {

class MultiCurrencyDisplay;
class RealtimeTimer;
class TVTDivisionChestDisplay;
namespace ui {
class Label;
class ProgressBar;
class Widget;
}

// In which phase the season is, and what the player's team waits for.
class TVTLandingSeasonStatus : public Component {
public:
    void DisplayCurrentPhaseInformation(const TVTPhaseInformation& currentPhase, const Delegate<>& onPhaseEnd);
    void UpdateExistingMatchupStatus(const TVTMatchup& matchup, const Delegate<>& onMatchupUpdated);
    void UpdateMissingMatchupStatus(MissingTVTMatchupReason reason);
    void HideMatchupStatus();
    void ShowSeasonPauseTimer(std::optional<DateTime> nextSeasonStart, const Delegate<>& onNextSeasonStart);
    void HideSeasonPauseTimer();

    DESCRIBED(TVTLandingSeasonStatus)

private:
    Ref<RealtimeTimer> currentPhaseTimer, nextMatchupTimer, nextSeasonTimer;
};

// One phase on the timeline: how long it lasts, and how much of it is over.
class TVTLandingPhase : public Component {
public:
    void Show(const TVTPhaseInformation& phase, bool isHighlighted);

    void Frame() override;

    DESCRIBED(TVTLandingPhase)

private:
    void UpdateProgress();

    Ref<ui::Widget> content;
    Ref<ui::Label> nameLabel, lengthLabel;
    Ref<ui::ProgressBar> bar;
    Ref<SceneObject> positionArrow;
    TVTPhaseInformation shown;
    float sinceTick = 0;
};

// The phases of the season beside one another, and where it is now.
class TVTLandingTimeline : public Component {
public:
    void UpdateTimeline(TeamVsTeamPhase highlightedPhase);

    DESCRIBED(TVTLandingTimeline)

private:
    std::vector<Ref<TVTLandingPhase>> phases;
};

// What the season brings the player.
class TVTLandingRewardSection : public Component {
public:
    // For a division its chest is shown, for the tournament the cup.
    void UpdateReward(const SeasonReward& reward, std::int32_t divisionID);

    DESCRIBED(TVTLandingRewardSection)

private:
    std::string WhyNoReward() const;

    std::optional<SeasonReward> shown;
    Ref<SceneObject> content;
    Ref<TVTDivisionChestDisplay> seasonChest;
    Ref<SceneObject> tournamentReward;
    Ref<MultiCurrencyDisplay> seasonRewardCurrencyDisplay;
    Ref<SceneObject> claimableSection;
    Ref<RealtimeTimer> claimTimer;
    Ref<ui::Label> title, disclaimer;
};

}
