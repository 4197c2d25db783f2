/*
 * Fills the season widgets of the landing page: countdowns for the phase, the next match and the
 * next season, a timeline of phases, and the reward box. The owner pushes data in through the Show
 * and Update methods; little is looked up here beyond the season clock and the date of the next
 * event. Countdowns get a callback for zero, through which the owner can refresh and push the next
 * state. The timeline phases also keep their progress bars moving by themselves, from the frame
 * update.
 */
#include "client/seasons/views/TVTLandingElements.h"

#include "base/engine/World.h"
#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "client/player/DisplayTexts.h"
#include "client/seasons/widgets/TVTDivisionDisplay.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "texts/Common.h"
#include "texts/Fights.h"
#include "texts/TeamVsTeam.h"

#include <algorithm>
#include <array>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TVTLandingSeasonStatus, Component) {
    FIELDS(currentPhaseTimer, nextMatchupTimer, nextSeasonTimer);
}
DESCRIBE(TVTLandingPhase, Component) {
    FIELDS(content, nameLabel, lengthLabel, bar, positionArrow);
}
DESCRIBE(TVTLandingTimeline, Component) {
    FIELDS(phases);
}
DESCRIBE(TVTLandingRewardSection, Component) {
    FIELDS(content, seasonChest, tournamentReward, seasonRewardCurrencyDisplay, claimableSection, claimTimer, title,
           disclaimer);
}

namespace {

constexpr double secondsAfterPhase = 5; // time for the server to process the end of the phase
constexpr double secondsAfterStart = 2;

}

// Season status

void TVTLandingSeasonStatus::DisplayCurrentPhaseInformation(const TVTPhaseInformation& currentPhase,
                                                            const Delegate<>& onPhaseEnd) {
    // Without a phase or a known end there is nothing to count down to. The check also guards the
    // dereference of PhaseEndTime below.
    if (currentPhase.PhaseEnum == TeamVsTeamPhase::None || !currentPhase.PhaseEndTime)
        return currentPhaseTimer->ClearAndHide();
    // The name is copied into the lambda because the timer formats its text after this method has
    // returned, when currentPhase may be gone.
    const auto text = [name = currentPhase.Name()](const std::string& time) -> std::string {
        return Screens_LandingScreen_SeasonStatus::PhaseEndsIn(name, time);
    };
    // A phase that ends at 12:00:00 counts down to 12:00:05, so a refresh started by onPhaseEnd
    // doesn't ask for the new phase too early.
    currentPhaseTimer->StartupNewCountdownWithCustomPrefixFormat(
        *currentPhase.PhaseEndTime + TimeSpan::FromSeconds(secondsAfterPhase), {this, text}, {{0, onPhaseEnd}});
}

void TVTLandingSeasonStatus::UpdateExistingMatchupStatus(const TVTMatchup& matchup,
                                                         const Delegate<>& onMatchupUpdated) {
    using namespace Screens_LandingScreen_SeasonStatus;
    const auto waitFor = [&](DateTime time, const std::string& text) {
        nextMatchupTimer->StartupNewCountdown(time, text, {{0, onMatchupUpdated}});
    };
    // The start time is checked before the state, so a match that has begun never shows one of the
    // waiting countdowns below.
    if (ServerDateTime::TimeHasExpired(matchup.BracketStartTime())) {
        if (matchup.IsAutomaticWin()) return nextMatchupTimer->OverrideLabelText(WonByDefault);
        const auto end = matchup.BracketEndTime();
        // An unknown end counts as not over yet, so such a match still reads as live.
        if (!end || !ServerDateTime::TimeHasExpired(*end)) nextMatchupTimer->OverrideLabelText(Game_Fight::live);
        return;
    }
    switch (matchup.GetCurrentState()) {
    case TVTMatchupState::ActiveRosterSelection:
        return waitFor(matchup.WhenDoesActiveRosterLock(), RostersLockIn);
    case TVTMatchupState::FinalTweaks:
        return waitFor(matchup.WhenDoesGameplanLock(), GameplansLockIn);
    case TVTMatchupState::Countdown:
        // For a start at 18:00:00 the countdown ends at 18:00:02. When the callback leads back
        // into this method, the start has surely expired and the live branch above is taken
        // instead of a new countdown.
        return waitFor(matchup.BracketStartTime() + TimeSpan::FromSeconds(secondsAfterStart), FightsStartIn);
    default:
        HideMatchupStatus();
    }
}

void TVTLandingSeasonStatus::UpdateMissingMatchupStatus(MissingTVTMatchupReason reason) {
    using namespace Screens_LandingScreen_SeasonStatus;
    // There is no default case, so a compiler can warn when a new reason isn't handled.
    switch (reason) {
    case MissingTVTMatchupReason::Disqualified:
        return nextMatchupTimer->OverrideLabelText(NotQualified);
    case MissingTVTMatchupReason::Eliminated:
        return nextMatchupTimer->OverrideLabelText(Eliminated);
    case MissingTVTMatchupReason::WaitingForTournament:
        return nextMatchupTimer->OverrideLabelText(WaitingForTournament);
    case MissingTVTMatchupReason::Unknown:
    case MissingTVTMatchupReason::SeasonOver:
        return HideMatchupStatus();
    }
}

void TVTLandingSeasonStatus::HideMatchupStatus() {
    nextMatchupTimer->ClearAndHide();
}

void TVTLandingSeasonStatus::ShowSeasonPauseTimer(std::optional<DateTime> nextSeasonStart,
                                                  const Delegate<>& onNextSeasonStart) {
    // A start that has passed is treated like an unknown one; a countdown to it would be over from
    // the beginning.
    if (!nextSeasonStart || ServerDateTime::TimeHasExpired(*nextSeasonStart)) return HideSeasonPauseTimer();
    const auto text = [](const std::string& time) -> std::string {
        return Screens_LandingScreen_SeasonStatus::SeasonOverTimer(time);
    };
    nextSeasonTimer->StartupNewCountdownWithCustomPrefixFormat(*nextSeasonStart, {this, text},
                                                               {{0, onNextSeasonStart}});
}

void TVTLandingSeasonStatus::HideSeasonPauseTimer() {
    nextSeasonTimer->ClearAndHide();
}

// Timeline

void TVTLandingPhase::Show(const TVTPhaseInformation& phase, bool isHighlighted) {
    constexpr float inactivePhaseAlpha = 0.75F;
    // Kept as a copy, because the frame updates go on computing progress from it after the
    // caller's object is gone.
    shown = phase;
    content->SetAlpha(isHighlighted ? 1 : inactivePhaseAlpha);
    nameLabel->SetText(phase.Name());
    lengthLabel->SetText(Util::RoundTimeSpanToClosestTimeUnit(phase.Duration().value_or(TimeSpan())));
    // A phase without a known duration gets no arrow even when it is highlighted, as its progress
    // can't be placed on the bar.
    positionArrow->SetActive(isHighlighted && phase.Duration());
    UpdateProgress();
}

void TVTLandingPhase::Frame() {
    constexpr float tickInterval = 1;
    // Collects frame time and recomputes once it reaches a second: at 0.016 s per frame, about
    // every 63rd frame.
    sinceTick += World::Current().GetTime().Delta();
    if (sinceTick >= tickInterval) UpdateProgress();
}

void TVTLandingPhase::UpdateProgress() {
    sinceTick = 0;
    const auto duration = shown.Duration();
    // An unknown or empty duration leaves the bar at zero and keeps the division below from
    // dividing by zero.
    if (!duration || duration->TotalSeconds() <= 0) return bar->SetValue(0);
    // Relies on a phase with a duration also having a start time.
    const TimeSpan over = CustomDate::ServerNow() - *shown.PhaseStartTime;
    // Four days into a phase of ten gives 0.4. A phase that hasn't started gives a negative ratio
    // and is clamped to 0; one that is over stays at 1.
    bar->SetValue(static_cast<float>(std::clamp(over.TotalSeconds() / duration->TotalSeconds(), 0.0, 1.0)));
}

void TVTLandingTimeline::UpdateTimeline(TeamVsTeamPhase highlightedPhase) {
    using enum TeamVsTeamPhase;
    // Widgets and phases are paired by index, so the widgets in the phases field must stand in
    // this order. The loop ends with the shorter of the two lists.
    constexpr std::array order{Registration, Approval, Qualification, Championship};
    for (std::size_t place = 0; place < phases.size() && place < order.size(); ++place)
        phases[place]->Show(SeasonClock::GetPhaseInformation(order[place]), order[place] == highlightedPhase);
}

// Reward

std::string TVTLandingRewardSection::WhyNoReward() const {
    using enum TVTRewardState;
    // Reads shown without a check, so UpdateReward must store the reward before it calls this. A
    // claimable reward falls to the default and gets no disclaimer.
    switch (shown->state) {
    case Unqualified: // for a trial season, the whole page explains it
        return SeasonClock::IsBetaTestSeason()
                   ? std::string()
                   : std::string(Screens_LandingScreen_RewardSection::UnqualifiedDisclaimer);
    case NotReady:
        return Screens_LandingScreen_RewardSection::NotReadyYet;
    case Unclaimable:
        return shown->isOfTournament ? Screens_LandingScreen::ClaimableAfterTournament
                                     : Screens_LandingScreen::ClaimableAfterQualifiers;
    case Claimed:
        return Game_Common::claimed;
    default:
        return {};
    }
}

void TVTLandingRewardSection::UpdateReward(const SeasonReward& reward, std::int32_t divisionID) {
    using enum TVTRewardState;
    // Compared before shown is overwritten. An empty optional differs from any reward, so the
    // first call counts as new.
    const bool isNew = shown != reward;
    shown = reward;
    const bool hasThings = reward.state == Unclaimable || reward.state == Claimable || reward.state == Claimed;
    content->SetActive(reward.state != Hidden);
    // The other widgets keep their old content while hidden. Since shown is already replaced, a
    // reward that comes back after a hidden one counts as new and is filled in again.
    if (reward.state == Hidden) return;
    seasonChest->Object().SetActive(!reward.isOfTournament);
    // Division 0 is shown with the chest of division 1.
    seasonChest->DisplayChest(std::max(divisionID, 1));
    tournamentReward->SetActive(reward.isOfTournament);
    title->Object().SetActive(reward.state != NotReady);
    title->SetText(reward.isOfTournament ? Screens_LandingScreen_RewardSection::TournamentTitle
                                         : Screens_LandingScreen_RewardSection::Title);
    disclaimer->SetText(WhyNoReward());
    claimableSection->SetActive(reward.state == Claimable);
    seasonRewardCurrencyDisplay->Object().SetActive(hasThings);
    // The items are set up again only when the reward has changed, not on each refresh of the
    // page.
    if (hasThings && isNew) seasonRewardCurrencyDisplay->Init(reward.items, true);
    const auto next = GameEventController::GetGameEventNextInstance(GameEventType::TeamVsTeam);
    // The time to claim is counted to the next instance of the event; if that isn't known, the
    // reward stays claimable on the page without a timer.
    if (reward.state == Claimable && next)
        claimTimer->StartupNewCountdown(*next, Screens_LandingScreen_RewardSection::ExpiresIn);
    else
        claimTimer->ClearAndHide();
}

}
