/*
 * Holds a match of two teams, brings it up to date from server data and derives its state, score
 * and winner from the clock. A summary sets teams, times and winner; the full response adds the
 * rosters, creates the fights once and passes each its fighters, its turn and its record, in order
 * of weight class. After each update the timer for the next change of state is set again before
 * listeners are told. Events of the single fights are passed on through the match's own event.
 */
#include "client/seasons/TVTMatchup.h"

#include "client/seasons/SeasonClock.h"
#include "client/seasons/TeamVsTeamController.h"
#include "shared/messages/Teams.h"

#include <algorithm>

namespace tolvex {

namespace {

// Updates a known team in place, so that holders of the pointer see the new data; another team id
// gets a new object. A missing record or an id of 0 leaves the former team as it is.
void UpdateTeam(std::shared_ptr<TeamData>& team, const Record<TeamDTO>& record) {
    if (!record || record->TeamId == 0) return;
    if (team && team->TeamId() == record->TeamId)
        team->Update(record);
    else
        team = std::make_shared<TeamData>(record);
}

}

TVTMatchup::TVTMatchup(const TeamVsTeamBracketDTO& summary) : id(summary.Id) {
    TakeSummary(summary);
    UpdateNextStateTimer();
}

// Server data

void TVTMatchup::TakeSummary(const TeamVsTeamBracketDTO& summary) {
    UpdateTeam(red.team, summary.RedTeam);
    UpdateTeam(blue.team, summary.BlueTeam);
    seed = summary.Seed;
    isWaiting = summary.IsWaiting;
    start = CustomDate::ToDateTime(summary.FightDate);
    end.reset();
    // Without a duration the end stays unknown, and the match can't expire by time.
    if (summary.BracketDuration > 0) end = start + TimeSpan::FromSeconds(summary.BracketDuration);
    winnerID = summary.WinnerId;
}

void TVTMatchup::UpdateFromBracketDTO(const TeamVsTeamBracketDTO& summary) {
    TakeSummary(summary);
    UpdateNextStateTimer();
    OnUpdatedMatchup(*this);
}

void TVTMatchup::UpdateFromBracketResponse(const GetTeamVsTeamBracketResponse& response) {
    // Has to come first: the fights below need both teams and the start time.
    TakeSummary(*response.Bracket);
    red.roster = UpdatedRoster(red.roster, response.RedFighters);
    blue.roster = UpdatedRoster(blue.roster, response.BlueFighters);
    // The fights are created only once, so listeners that hold one keep getting its updates.
    // Without an opponent none are made.
    if (fights.empty() && red.team && blue.team) MakeFights(response.ExcludedSlot);
    // The first fight's turn comes with the start of the match. If it ends at 20:10:00 and results
    // are shown for 30 seconds, the next turn comes at 20:10:30. Once an end is unknown, the
    // following turns are unknown too, until a fight with a known end.
    std::optional<DateTime> turn = start;
    for (const TVTFightPointer& fight : fights) {
        const auto found = std::ranges::find_if(
            response.Fights, [&](const auto& record) { return record->Slot == static_cast<int>(fight->WeightClass); });
        const TeamVsTeamFightDTO* const record = found == response.Fights.end() ? nullptr : found->get();
        // Fighters and turn go in before the record, and TurnAfter is asked last, because the end
        // of a point without a fight is worked out from them.
        fight->UpdateAssignedFighters(
            GetActiveRosterFighter(red, fight->WeightClass, record ? record->RedFighterId : std::nullopt),
            GetActiveRosterFighter(blue, fight->WeightClass, record ? record->BlueFighterId : std::nullopt), turn);
        fight->UpdateFight(record);
        // An excluded weight class takes no time, so the turn passes on to the next one unchanged.
        if (!fight->ThisWeightclassIsExcluded) turn = TurnAfter(*fight);
    }
    isFullyLoaded = true;
    UpdateNextStateTimer();
    OnUpdatedMatchup(*this);
}

// After the result was shown, but not later than the end of the match.
std::optional<DateTime> TVTMatchup::TurnAfter(const TVTFightInfo& fight) const {
    const auto over = fight.FightEnd();
    if (!over) return std::nullopt;
    const DateTime told = *over + TimeSpan::FromSeconds(TeamVsTeamController::ResultScreenDuration());
    return end ? std::min(told, *end) : told;
}

void TVTMatchup::MakeFights(std::uint8_t excludedSlot) {
    // Weight classes count from 1, so an excluded slot of 0 excludes none.
    for (std::uint8_t weightClass = 1; weightClass <= TeamVsTeamData::WeightClasses; ++weightClass) {
        fights.push_back(std::make_shared<TVTFightInfo>(weightClass, weightClass == excludedSlot, start));
        fights.back()->OnStateUpdated += {this, [this](const TVTFightInfo& fight) { OnAnyFightUpdated(fight); }};
    }
}

// The fighter who fought or, before the fight, the assigned one.
TeamFighterPointer TVTMatchup::GetActiveRosterFighter(const Side& side, std::uint8_t weightClass,
                                                      std::optional<std::int64_t> fought) const {
    const auto isChosen = [&](const TeamFighterPointer& fighter) {
        return fighter->Slot() == static_cast<int>(weightClass) && fighter->Status == TeamVsTeamFighterStatus::Assigned;
    };
    auto found = fought ? std::ranges::find(side.roster, *fought, &TeamVsTeamFighterData::ID) : side.roster.end();
    // Also reached when the fighter who fought is not in the roster; then the assigned one stands
    // in. The result is null when there is neither.
    if (found == side.roster.end()) found = std::ranges::find_if(side.roster, isChosen);
    return found == side.roster.end() ? nullptr : *found;
}

void TVTMatchup::UpdateTVTMatchupFighterInfo(const FighterPointer& fighter) {
    // Both sides are searched, as the caller knows only the fighter and not the side.
    for (const Side* side : {&red, &blue})
        for (const TeamFighterPointer& held : side->roster)
            if (held->ID() == fighter->ID()) held->UpdateFighterInfo(fighter);
}

TeamFighters TVTMatchup::PassiveRoster(const Side& side) {
    TeamFighters accepted;
    std::ranges::copy_if(side.roster, std::back_inserter(accepted), &TeamVsTeamFighterData::IsInPassiveRoster);
    return accepted;
}

bool TVTMatchup::FighterIsInvolved(std::int64_t fighterID) const {
    const auto has = [&](const Side& side) {
        return std::ranges::count(side.roster, fighterID, &TeamVsTeamFighterData::ID) > 0;
    };
    return has(red) || has(blue);
}

// Schedule

DateTime TVTMatchup::WhenDoesActiveRosterLock() const {
    return SeasonClock::WhenDoesActiveRosterLock(start);
}

DateTime TVTMatchup::WhenDoesGameplanLock() const {
    return SeasonClock::WhenDoesGameplanLock(start);
}

// The deadlines are tested from the earliest to the latest, so each test may assume that those
// before it have passed. An automatic win has no fights to wait for and counts as expired at once.
// While the end is unknown, a started match stays in FightsActive.
TVTMatchupState TVTMatchup::GetCurrentState() const {
    using enum TVTMatchupState;
    if (IsAutomaticWin()) return Expired;
    if (StillAllowedToSetActiveRoster()) return ActiveRosterSelection;
    if (StillAllowedToSetGameplan()) return FinalTweaks;
    if (!ServerDateTime::TimeHasExpired(start)) return Countdown;
    return end && ServerDateTime::TimeHasExpired(*end) ? Expired : FightsActive;
}

DateTime TVTMatchup::GetNextStateChangeTime() const {
    switch (GetCurrentState()) {
    case TVTMatchupState::ActiveRosterSelection:
        return WhenDoesActiveRosterLock();
    case TVTMatchupState::FinalTweaks:
        return WhenDoesGameplanLock();
    case TVTMatchupState::Countdown:
        return start;
    default:
        // While fights run without a known end this gives the start, which has passed, and
        // UpdateNextStateTimer then sets no timer.
        return end.value_or(start);
    }
}

void TVTMatchup::UpdateNextStateTimer() {
    nextStateTimer.StopTimer();
    const DateTime next = GetNextStateChangeTime();
    // A time that has passed would make the timer fire again and again. New server data calls this
    // method anew.
    if (GetCurrentState() == TVTMatchupState::Expired || ServerDateTime::TimeHasExpired(next)) return;
    const auto changed = [this] {
        // The next timer is set first, so listeners that are told below find the match already
        // waiting for its following change.
        UpdateNextStateTimer();
        for (const TVTFightPointer& fight : fights)
            fight->UpdateFight(nullptr); // the fight's state depends on the match's state
        OnUpdatedMatchup(*this);
    };
    nextStateTimer.Start(next, {this, changed});
}

// Fights

TVTFightPointer TVTMatchup::GetTVTFight(std::uint8_t weightClass) const {
    const auto found =
        std::ranges::find_if(fights, [&](const auto& fight) { return fight->WeightClass == weightClass; });
    return found == fights.end() ? nullptr : *found;
}

TVTFightPointer TVTMatchup::GetNextTVTFight(std::uint8_t currentWeightClass) const {
    // After the last weight class this finds nothing and gives null.
    return GetTVTFight(static_cast<std::uint8_t>(currentWeightClass + 1));
}

int TVTMatchup::Score(bool ofRed, std::optional<DateTime> before) const {
    return static_cast<int>(std::ranges::count_if(fights, [&](const TVTFightPointer& fight) {
        // An empty winner equals neither true nor false, so ties and points that nobody gets count
        // for neither side.
        return fight->FightDurationIsOver(before) && fight->RedTeamIsWinner() == ofRed;
    }));
}

// Winner

std::optional<std::int64_t> TVTMatchup::WinnerTeamID() const {
    // An automatic win means that exactly one team is there, so one of the two pointers is set.
    if (IsAutomaticWin()) return (red.team ? red.team : blue.team)->TeamId();
    // A winner named by the server goes before the count made here.
    if (winnerID) return winnerID;
    // The count needs the fights, which a mere summary lacks: without isFullyLoaded, 0 to 0 would
    // look like a real result.
    if (!end || !ServerDateTime::TimeHasExpired(*end) || !isFullyLoaded || !red.team || !blue.team) return std::nullopt;
    const int lead = RedScore() - BlueScore();
    // Equal scores leave the winner open until the server names one.
    if (lead == 0) return std::nullopt;
    return (lead > 0 ? red.team : blue.team)->TeamId();
}

std::optional<bool> TVTMatchup::IsRedTeamWinner() const {
    const auto winner = WinnerTeamID();
    return winner ? std::optional(red.team && red.team->TeamId() == *winner) : std::nullopt;
}

std::shared_ptr<TeamData> TVTMatchup::WinnerTeam() const {
    const auto isRed = IsRedTeamWinner();
    return !isRed ? nullptr : *isRed ? red.team : blue.team;
}

}
