/*
 * Sorts championship matches into rounds by their start time and reports changes of round, the
 * next start or end of matches, and the champion. The owner adds matches and then calls
 * UpdateTimers; from there each timer sets itself again after it fires. The final's own update
 * event leads to PossiblyFinishTournament, which stops the timers and announces the champion once.
 */
#include "client/seasons/TVTTournament.h"

#include "client/seasons/SeasonClock.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr float Slack = 2;           // extra seconds for the server
constexpr float SafetyInterval = 10; // seconds between updates without a known event

}

std::optional<DateTime> TVTTournamentStage::MatchupsStart() const {
    // The match received first stands for the whole round, so the matches of a round are taken to
    // start together.
    return Matchups.empty() ? std::nullopt : std::optional(Matchups.front()->BracketStartTime());
}

std::optional<DateTime> TVTTournamentStage::GetLongestMatchupEndTime() const {
    std::optional<DateTime> longest;
    // Ends that have passed are skipped. An empty optional is less than any value, so the first
    // end found always replaces it.
    for (const MatchupPointer& matchup : Matchups)
        if (const auto end = matchup->BracketEndTime(); end && !ServerDateTime::TimeHasExpired(*end))
            longest = std::max(longest, end);
    return longest;
}

TVTTournament::TVTTournament(std::int32_t firstStage, std::int32_t count) {
    for (std::int32_t stage = 0; stage < count; ++stage) {
        const auto start = SeasonClock::GetStartTimeForStage(firstStage + stage);
        const auto end = SeasonClock::GetStartTimeForStage(firstStage + stage + 1);
        // A round lasts until the next stage starts, and is left out if either time is unknown.
        // The round's value counts down to the final: with 4 stages it runs 4, 3, 2, 1.
        if (start && end) stages.emplace_back(*start, *end, static_cast<TournamentStage>(count - stage));
    }
}

void TVTTournament::AddMatchup(const MatchupPointer& matchup) {
    // Finds the first round that starts after the match; the one before it holds the match. If no
    // round starts later, that is the last one.
    const auto after = std::ranges::find_if(
        stages, [&](const TVTTournamentStage& stage) { return stage.StageStart > matchup->BracketStartTime(); });
    // The match starts before the first round, or there are no rounds. Stepping back from here
    // would leave the vector.
    if (after == stages.begin()) return;
    auto& matchups = std::prev(after)->Matchups;
    // A match that is already held is ignored, which also keeps the final from being subscribed to
    // twice.
    if (std::ranges::count(matchups, matchup->ID(), &TVTMatchup::ID) > 0) return;
    matchups.push_back(matchup);
    if (matchup->IsFinal()) matchup->OnUpdatedMatchup += {this, &TVTTournament::PossiblyFinishTournament};
}

// Rounds

const TVTTournamentStage* TVTTournament::GetNextStage(StageFilter filter) const {
    // The rounds are in order of time, so the first hit is the nearest one.
    for (const TVTTournamentStage& stage : stages)
        if (!ServerDateTime::TimeHasExpired(filter.includeOngoingStage ? stage.StageEnd : stage.StageStart) &&
            !(filter.needsToHaveMatchups && stage.Matchups.empty()))
            return &stage;
    return nullptr;
}

std::optional<TournamentStage> TVTTournament::GetCurrentTournamentStage() const {
    std::optional<TournamentStage> current;
    for (const TVTTournamentStage& stage : stages)
        if (ServerDateTime::TimeHasExpired(stage.StageStart)) current = stage.TournamentStage;
    return current;
}

MatchupPointer TVTTournament::GetFinal() const {
    for (const TVTTournamentStage& stage : stages)
        for (const MatchupPointer& matchup : stage.Matchups)
            if (matchup->IsFinal()) return matchup;
    return nullptr;
}

std::shared_ptr<TeamData> TVTTournament::GetChampionTeam() const {
    const MatchupPointer final = GetFinal();
    return final ? final->WinnerTeam() : nullptr;
}

// The end of the longest match and true while matches run; otherwise their start and false.
std::pair<std::optional<DateTime>, bool> TVTTournament::ClosestRelevantMatchupStartOrEnd() const {
    const TVTTournamentStage* const stage = GetNextStage({.includeOngoingStage = true, .needsToHaveMatchups = true});
    if (!stage) return {};
    const auto start = stage->MatchupsStart();
    const auto end = stage->GetLongestMatchupEndTime();
    // The start can be read because the filter only lets rounds with matches through.
    const bool isOn = end && ServerDateTime::TimeHasExpired(*start);
    return {isOn ? end : start, isOn};
}

// Timers

void TVTTournament::UpdateTimers() {
    UpdateNextStageLoop();
    UpdateClosestMatchupPoint();
}

void TVTTournament::StopTimers() {
    nextStageTimer.StopTimer();
    matchupPointUpdateTimer.StopTimer();
}

void TVTTournament::UpdateNextStageLoop() {
    const TVTTournamentStage* const next = GetNextStage({});
    if (!next) return nextStageTimer.StopTimer();
    const auto changed = [this] {
        OnStageChanged(GetCurrentTournamentStage());
        UpdateNextStageLoop();
    };
    // Waits 2 * 2 = 4 seconds after the start, so the round has surely begun by then and the loop
    // moves on to the one after it.
    nextStageTimer.Start(next->StageStart + TimeSpan::FromSeconds(2 * Slack), {this, changed});
}

void TVTTournament::UpdateClosestMatchupPoint() {
    const auto [point, isEnd] = ClosestRelevantMatchupStartOrEnd();
    // Listeners are told on each pass, even if there is no known point.
    OnMatchupPointUpdated(point, isEnd);
    const Delegate<> again(this, &TVTTournament::UpdateClosestMatchupPoint);
    // With a point ahead, the next look comes 2 seconds after it; otherwise every 10 seconds,
    // until matches or new times turn up.
    if (point && !ServerDateTime::TimeHasExpired(*point))
        matchupPointUpdateTimer.Start(*point + TimeSpan::FromSeconds(Slack), again);
    else
        matchupPointUpdateTimer.StartInSeconds(SafetyInterval, again);
}

void TVTTournament::PossiblyFinishTournament(const TVTMatchup& finalMatchup) {
    const auto champion = finalMatchup.WinnerTeam();
    // The final can be updated many times, and its winner may be known before its end, so the
    // champion is held back until the match has expired.
    if (isFinished || !champion || finalMatchup.GetCurrentState() != TVTMatchupState::Expired) return;
    isFinished = true;
    StopTimers();
    OnTournamentFinished(champion);
}

}
