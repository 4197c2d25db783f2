/*
 * Converts between moments, stages and phases of the team season, and derives the lock times and
 * the red dot from them. A moment becomes a stage through the season's start, end and total number
 * of stages, and the stage becomes a phase; the other way, a phase gives its first stage and that
 * gives a start time. Nothing is stored here: each call fetches the season event again. Without
 * one the phase is None, the stage 0 and a stage's start time nullopt, so callers have to handle
 * an absent time.
 */
#include "client/seasons/SeasonClock.h"

#include "client/events/GameEventController.h"
#include "client/training/TrainingHooks.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/GameEventHelper.h"
#include "shared/rules/TeamVsTeamHelper.h"
#include "texts/TeamVsTeam.h"

namespace tolvex {

namespace {

// Needs the values of the phases to be consecutive and in the order of play: after Approval comes
// Qualification. Championship is the last, so it leads to None, the season break.
TeamVsTeamPhase After(TeamVsTeamPhase phase) {
    return phase == TeamVsTeamPhase::Championship ? TeamVsTeamPhase::None
                                                  : static_cast<TeamVsTeamPhase>(static_cast<std::int32_t>(phase) + 1);
}

}

std::string TVTPhaseInformation::GetPhaseName(TeamVsTeamPhase phase) {
    using namespace ScriptLocalization;
    switch (phase) {
    case TeamVsTeamPhase::None:
        return Game_TeamVsTeamPhase::None;
    case TeamVsTeamPhase::Registration:
        return Game_TeamVsTeamPhase::Registration;
    case TeamVsTeamPhase::Approval:
        return Game_TeamVsTeamPhase::Review;
    case TeamVsTeamPhase::Qualification:
        return Game_TeamVsTeamPhase::Qualification;
    case TeamVsTeamPhase::Championship:
        return Game_TeamVsTeamPhase::Tournament;
    }
    // Reached only by a value outside the enumeration. Leaving out a default case lets the
    // compiler warn when a new phase has no name.
    return {};
}

std::optional<TimeSpan> TVTPhaseInformation::Duration() const {
    if (!PhaseStartTime || !PhaseEndTime) return std::nullopt;
    return *PhaseEndTime - *PhaseStartTime;
}

bool TVTPhaseInformation::IsInLastStageOfPhase(std::int32_t currentStage) const {
    // Takes a stage counted over the whole season, not within the phase. If the phase starts at
    // stage 3 and has 4 stages, the last one is 3 + 4 - 1 = 6.
    return currentStage == TeamVsTeamHelper::GetPhaseStartStage(PhaseEnum) + AmountOfStages - 1;
}

std::shared_ptr<GameEventData> SeasonClock::TeamVsTeamEventData() {
    return GameEventController::Instance().GetCurrentOrLastGameEventData(GameEventType::TeamVsTeam);
}

bool SeasonClock::IsBetaTestSeason() {
    return ConfigHelper::GetBool(ConfigTypes::tvt_beta_season);
}

TeamVsTeamPhase SeasonClock::GetCurrentPhase(std::optional<DateTime> at) {
    // Has to come first: without a season GetCurrentStage returns 0, which is also a real stage
    // and would pass for a running phase.
    if (!TeamVsTeamEventData()) return TeamVsTeamPhase::None;
    return TeamVsTeamHelper::GetPhase(GetCurrentStage(at.value_or(CustomDate::ServerNow())));
}

std::int32_t SeasonClock::GetCurrentStage(DateTime at) {
    const auto season = TeamVsTeamEventData();
    return season ? GameEventHelper::GetEventStage(at, season->StartDate(), season->EndDate(),
                                                   TeamVsTeamHelper::GetTotalStages())
                  : 0;
}

std::int32_t SeasonClock::GetStageInPhase(DateTime at, TeamVsTeamPhase phase) {
    // Counted from 0, so season stage 5 in a phase that starts at stage 3 gives 2. The result is
    // negative for a moment in a stage before the phase.
    return GetCurrentStage(at) - TeamVsTeamHelper::GetPhaseStartStage(phase);
}

std::optional<DateTime> SeasonClock::GetStartTimeForStage(std::int32_t stage) {
    const auto season = TeamVsTeamEventData();
    if (!season) return std::nullopt;
    return GameEventHelper::GetEventStageStart(stage, season->StartDate(), season->EndDate(),
                                               TeamVsTeamHelper::GetTotalStages());
}

std::optional<DateTime> SeasonClock::GetPhaseStartTime(TeamVsTeamPhase phase) {
    return GetStartTimeForStage(TeamVsTeamHelper::GetPhaseStartStage(phase));
}

std::optional<DateTime> SeasonClock::GetPhaseEndTime(TeamVsTeamPhase phase) {
    // A phase lasts until the next one starts, so Registration ends at the start of Approval. None
    // has no successor within the season and takes the next instance of the event instead.
    return phase == TeamVsTeamPhase::None ? GameEventController::GetGameEventNextInstance(GameEventType::TeamVsTeam)
                                          : GetPhaseStartTime(After(phase));
}

// The server needs a moment to process the end and the start of a season.
std::optional<DateTime> SeasonClock::GetCurrentPhaseEndTime() {
    const TeamVsTeamPhase phase = GetCurrentPhase();
    // During the championship the end comes from the event itself, not from the first stage after
    // the phase, as GetPhaseEndTime would have it.
    return phase == TeamVsTeamPhase::Championship
               ? GameEventController::GetGameEventMostRecentInstanceEnd(GameEventType::TeamVsTeam)
               : GetPhaseEndTime(phase);
}

TVTPhaseInformation SeasonClock::GetPhaseInformation(TeamVsTeamPhase phase) {
    // Filled by position, so the order must match the fields of the struct. Both times have the
    // same type, and swapping them would still compile.
    return {phase, TeamVsTeamHelper::GetStagesInPhase(phase), GetPhaseStartTime(phase), GetPhaseEndTime(phase)};
}

DateTime SeasonClock::WhenDoesActiveRosterLock(DateTime fightStart) {
    // With a lock-in time of two hours, a fight at 20:00 locks the roster at 18:00. The span is
    // read from the configuration on each call.
    return fightStart - ConfigHelper::GetTimeSpan(ConfigTypes::tvt_roster_lockin_time);
}

DateTime SeasonClock::WhenDoesGameplanLock(DateTime fightStart) {
    return fightStart - ConfigHelper::GetTimeSpan(ConfigTypes::tvt_gameplan_lockin_time);
}

bool SeasonClock::StillAllowedToSetActiveRoster(DateTime fightStart) {
    return !ServerDateTime::TimeHasExpired(WhenDoesActiveRosterLock(fightStart));
}

bool SeasonClock::StillAllowedToSetGameplan(DateTime fightStart) {
    return !ServerDateTime::TimeHasExpired(WhenDoesGameplanLock(fightStart));
}

bool SeasonClock::FighterHasRedDotStatusChange(DateTime lastSignificantUpdate, DateTime lastTimeChecked) {
    const auto phaseStart = GetPhaseStartTime(GetCurrentPhase());
    // A change from an earlier phase is no longer of interest, even if unseen. With a phase start
    // at 12:00 and a last check at 11:00, a change at 12:00 counts and one at 11:30 doesn't. A
    // change at the very moment of the last check counts as seen.
    return phaseStart && lastSignificantUpdate > lastTimeChecked && lastSignificantUpdate >= *phaseStart;
}

// The lambda is needed because GetCurrentPhase has a parameter with a default value, and a plain
// function pointer would lose that default.
FILL_HOOK(CurrentTeamVsTeamPhase, [] { return SeasonClock::GetCurrentPhase(); });

}
