#pragma once

#include "base/engine/Component.h"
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

// The current phase of the season, and what the player's team is waiting for.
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

// One phase on the timeline: its duration and progress.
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

// The phases of the season side by side, with the current one highlighted.
class TVTLandingTimeline : public Component {
public:
    void UpdateTimeline(TeamVsTeamPhase highlightedPhase);

    DESCRIBED(TVTLandingTimeline)

private:
    std::vector<Ref<TVTLandingPhase>> phases;
};

// The player's season reward.
class TVTLandingRewardSection : public Component {
public:
    // Shows the chest of a division, or the cup of the tournament.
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
