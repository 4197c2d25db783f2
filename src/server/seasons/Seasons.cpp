/*
 * Drives a season from its first stage to the prizes as a chain of jobs. The job `course` looks up
 * its action in the timetable of SeasonClock, lets Do carry it out, and plans the next action once
 * that one is complete. Long actions go through teams, players or matchups in portions and return
 * false until the last is done, so their closing steps must come after that check. A chain starts
 * when the event begins or, in a new world, after the past seasons have been created.
 */
#include "server/events/GameEvents.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Jobs.h"
#include "server/partners/Push.h"
#include "server/player/Letters.h"
#include "server/player/Teams.h"
#include "server/seasons/Matchups.h"
#include "server/seasons/Rosters.h"
#include "server/seasons/SeasonClock.h"
#include "server/seasons/SeasonPast.h"
#include "server/seasons/Standings.h"
#include "server/seasons/TitleTree.h"
#include "server/tables/Manager.h"
#include "server/tables/Team.h"
#include "shared/enums/InboxMessageType.h"
#include "shared/rules/TeamVsTeamHelper.h"

#include <algorithm>

namespace tolvex::server {

namespace {

using Act = SeasonClock::Act;

// In these queries, the first parameter is the id after which to continue. Together with the
// ascending order, this lets a job resume where its last portion ended.
constexpr auto allTeams = "SELECT Id FROM teams WHERE Id > ? ORDER BY Id";
constexpr auto playedTeams = "SELECT DISTINCT TeamId FROM managers WHERE NOT IsMadeUp AND TeamId > ? ORDER BY TeamId";
constexpr auto teamsOfSeason = "SELECT Id FROM seasonTeams WHERE Id > ? AND InstanceId = ? ORDER BY Id";
constexpr auto playersOfSeason = "SELECT Id FROM managers WHERE NOT IsMadeUp AND Id > ? AND TeamId IN"
                                 " (SELECT TeamId FROM seasonTeams WHERE TakesPart AND InstanceId = ?) ORDER BY Id";
constexpr auto matchupsOfStage = "SELECT Id FROM teamMatchups WHERE Id > ? AND InstanceId = ? AND Stage = ?"
                                 " AND State BETWEEN ? AND ? ORDER BY Id";

// Each of these returns true when it is complete.

bool Begin(Transaction& tx, Job& job, const EventInstance& season) {
    const bool isDone = job.ForEach(tx, allTeams, [&](std::int64_t team) {
        Standings::Begin(tx, season, team);
        Rosters::Clear(tx, team, season);
    });
    // Of earlier seasons, players only see the championship.
    if (isDone) tx.GetDatabase().Run("DELETE FROM teamMatchups WHERE Seed = 0 AND InstanceId <> ?", season.Id);
    return isDone;
}

// The end of the approval phase: teams with a fighter in every weight class take part.
bool Qualify(Transaction& tx, Job& job, const SeasonClock& clock) {
    // Teams that can't fill every class are released at once and never get `TakesPart`, which the
    // later payments and letters depend on.
    const bool isDone = job.ForEach(tx, allTeams, [&](std::int64_t team) {
        Standings::Begin(tx, clock.Event(), team); // the team may be new
        if (!Rosters::Complete(tx, team)) return Rosters::Release(tx, team);
        tx.Change<SeasonTeam>(Standings::Find(tx, clock.Event().Id, team)->Id)->TakesPart = true;
    });
    // Waits for the last team, because the first matchups need the full list of participants.
    // Later days are drawn after the fights of the day before.
    if (isDone) Matchups::Draw(tx, clock, TeamVsTeamHelper::GetPhaseStartStage(TeamVsTeamPhase::Qualification));
    return isDone;
}

// The end of the qualification phase.
bool Promote(Transaction& tx, Job& job, const SeasonClock& clock) {
    const EventInstance& season = clock.Event();
    const auto pay = [&](std::int64_t player) { Standings::Pay(tx, season, player, TeamVsTeamPhase::Qualification); };
    // Everything after this line runs once, when the last player has been paid.
    if (!job.ForEach(tx, playersOfSeason, pay, {season.Id})) return false;
    TitleTree::Plant(tx, clock);
    // Runs after the tree is planted: teams still at place 0 are out of the championship, and
    // those with players get their fighters and managers back now. The others stay until the end
    // of the season.
    for (const SeasonTeam* out : tx.ReadAll<SeasonTeam>(
             "WHERE InstanceId = ? AND Place = 0 AND TeamId IN (SELECT TeamId FROM managers WHERE NOT IsMadeUp)",
             season.Id))
        Rosters::Release(tx, out->TeamId);
    return true;
}

// Sends a letter to the players of all teams that took part.
void TellOfChampion(Transaction& tx, const EventInstance& season, std::int64_t champion) {
    const Team* team = tx.Read<Team>(champion);
    Letter letter;
    letter.MessageTypeId = static_cast<std::int32_t>(InboxMessageType::TeamUpdate);
    letter.TitleKey = "teamVsTeam.SummaryTitle";
    letter.ContentKey = "teamVsTeam.SummaryContent";
    // The season's number counts from 0, so the first season is shown as 1. If there is no
    // champion, the letter has a dash in place of the name.
    letter.ContentArguments = {std::to_string(season.Number + 1), team ? team->Name : "-"};
    letter.AssociatedId = champion;
    for (const Manager* player :
         tx.ReadAll<Manager>("WHERE NOT IsMadeUp AND TeamId IN"
                             " (SELECT TeamId FROM seasonTeams WHERE TakesPart AND InstanceId = ?)",
                             season.Id))
        Letters::Send(tx, player->Id, letter);
}

// All fighters whom the champions have accepted for the season get a belt.
void GiveBelts(Transaction& tx, const EventInstance& season, std::int64_t champion) {
    for (const SeasonFighter* row : Rosters::Of(tx, champion)) {
        Fighter* fighter =
            row->Status >= TeamVsTeamFighterStatus::Accepted ? tx.Change<Fighter>(row->FighterId) : nullptr;
        if (!fighter) continue;
        fighter->Award({.TournamentId = season.Id,
                        .TournamentTier = TournamentTierType::Big,
                        .FinishedAt = tx.Now(),
                        .FightCategory = FightCategory::TeamVsTeam});
        Roster::TellOwner(tx, *fighter);
    }
}

bool End(Transaction& tx, Job& job, const EventInstance& season) {
    const auto rank = [&](std::int64_t id) {
        SeasonTeam& team = *tx.Change<SeasonTeam>(id);
        // The position is read before the new division and position are written to the row.
        const std::int32_t position = Standings::PositionOf(tx, team);
        team.Division = Standings::DivisionOf(team);
        team.Position = position;
    };
    // Prizes, crown, belts and letters wait until every team is ranked. As they come after the
    // last portion, nobody gets them twice.
    if (!job.ForEach(tx, teamsOfSeason, rank, {season.Id})) return false;
    // Stays 0 if no team has place 1.
    std::int64_t champion = 0;
    for (const SeasonTeam* team : tx.ReadAll<SeasonTeam>("WHERE InstanceId = ? AND Place <> 0", season.Id)) {
        if (team->Place == 1) champion = team->TeamId;
        for (const std::int64_t player : Teams::PlayersOf(tx, team->TeamId))
            Standings::Pay(tx, season, player, TeamVsTeamPhase::Championship);
    }
    Teams::Crown(tx, champion);
    GiveBelts(tx, season, champion);
    TellOfChampion(tx, season, champion);
    return true;
}

bool Turn(Transaction& tx, Job& job, const SeasonClock& clock, std::int32_t stage) {
    using enum TeamVsTeamPhase;
    if (stage == 0) return Begin(tx, job, clock.Event());
    // The stage after the last one stands for the end of the season.
    if (stage == TeamVsTeamHelper::GetTotalStages()) return End(tx, job, clock.Event());
    if (stage == TeamVsTeamHelper::GetPhaseStartStage(Qualification)) return Qualify(tx, job, clock);
    // Promote may need several runs of this job; fighters must recover only in the first, or they
    // would regain health with each portion.
    if (job.Progress == 0) Rosters::Recover(tx);
    // On an ordinary day there is nothing more to do. Only the first day of the championship has
    // to wait for Promote.
    return stage != TeamVsTeamHelper::GetPhaseStartStage(Championship) || Promote(tx, job, clock);
}

// Without a player in a team nobody can watch the fights, so they needn't be computed.
bool IsWatched(Transaction& tx, std::int32_t evening) {
    // Two conditions: the evening lies after the generated past, and at least one player is in a
    // team. One such player is enough for the matchups of all teams to be computed.
    return !SeasonPast::IsBefore(tx, evening) &&
           tx.GetDatabase().Query("SELECT 1 FROM managers WHERE NOT IsMadeUp AND TeamId <> 0 LIMIT 1").Next();
}

// Also for matchups without lineups, in case the first player has only just joined a team.
void Close(Transaction& tx, TeamMatchup& matchup) {
    if (matchup.State == MatchupState::Drawn) Matchups::Name(tx, matchup);
    Matchups::Close(tx, matchup);
}

bool Do(Transaction& tx, Job& job, const SeasonClock& clock, const SeasonClock::Moment& moment) {
    using enum MatchupState;
    const bool isFought = TeamVsTeamHelper::GetPhase(moment.stage) >= TeamVsTeamPhase::Qualification;
    // Handles the stage's matchups whose state lies between `from` and `to`, both included. The
    // same state twice selects just that one.
    const auto forEachMatchup = [&](MatchupState from, MatchupState to, void (*act)(Transaction&, TeamMatchup&)) {
        return job.ForEach(tx, matchupsOfStage, [&](std::int64_t id) { act(tx, *tx.Change<TeamMatchup>(id)); },
                           {clock.Event().Id, moment.stage, static_cast<int>(from), static_cast<int>(to)});
    };
    const auto isWatched = [&] { return IsWatched(tx, clock.FightsBegin(moment.stage)); };
    switch (moment.act) {
    case Act::Turn:
        if (isFought)
            Push::Plan(tx, PushMessage::TeamVsTeamLockin, clock.NamesClose(moment.stage),
                       {{"Link", "hollowgrip://teamhub"}});
        return Turn(tx, job, clock, moment.stage);
    case Act::Name:
        // If nobody watches, the action is complete at once and the matchups stay Drawn, which
        // Close accepts as well.
        return !isWatched() || forEachMatchup(Drawn, Drawn, Matchups::Name);
    case Act::Close:
        // The range covers matchups with and without lineups. Watched ones are closed for real
        // fights, the others get invented results.
        return forEachMatchup(Drawn, Named, isWatched() ? Close : SeasonPast::Invent);
    case Act::Fight: {
        // All possible fights are computed by now.
        const bool isDone = forEachMatchup(Closed, Closed, Matchups::Publish);
        // The next pairs are drawn when the last result of the day is published. After the last
        // qualification day, the next phase is different and no draw takes place: the championship
        // gets its matchups from the tree.
        if (isDone && TeamVsTeamHelper::GetPhase(moment.stage + 1) == TeamVsTeamPhase::Qualification)
            Matchups::Draw(tx, clock, moment.stage + 1);
        return isDone;
    }
    default: {
        // The acts 1 to 4 become the visits 0 to 3. Only Visit itself has a name in the enum, so
        // the other three also arrive here.
        const std::int32_t visit = static_cast<std::int32_t>(moment.act) - static_cast<std::int32_t>(Act::Visit);
        return job.ForEach(tx, playedTeams,
                           [&](std::int64_t team) { Rosters::Visit(tx, team, clock, moment.stage, visit); });
    }
    }
}

// The job's argument: the next action.
std::string NameOf(const SeasonClock::Moment& moment) {
    // Acts stay below 10, so each action has its own number: Name in stage 3 is "35". Planned jobs
    // store this text, so changing the formula would make them untraceable.
    return std::to_string(10 * moment.stage + static_cast<std::int32_t>(moment.act));
}

// Runs the whole season, one action at a time. After a downtime, missed actions run in order.
const JobKind course("TeamSeason", [](Transaction& tx, Job& job) {
    const EventInstance* season = tx.Read<EventInstance>(job.Subject);
    if (!season) return;
    const SeasonClock clock(*season);
    const auto moments = clock.Moments();
    // The timetable is computed anew in each run and the action is found by its name, not its
    // time, so changed time spans don't lose the place. An unknown name ends the chain.
    const auto now = std::ranges::find(moments, job.Argument, NameOf);
    if (now == moments.end()) return;
    // The job stays unfinished and continues with the next portion in another run.
    if (!Do(tx, job, clock, *now)) return;
    job.IsUnfinished = false;
    // The due time may already have passed after a downtime; the action is still planned, so none
    // is left out. After the last one, nothing follows.
    if (const auto next = std::next(now); next != moments.end()) course.Plan(tx, next->due, season->Id, NameOf(*next));
});

void Plan(Transaction& tx, const EventInstance& season) {
    const auto first = SeasonClock(season).Moments().front();
    course.Plan(tx, first.due, season.Id, NameOf(first));
}

const JobKind found("TeamSeasonsBegin", [](Transaction& tx, Job&) {
    SeasonPast::Remember(tx);
    const EventInstance* season = RunningEvent(tx, GameEventType::TeamVsTeam);
    // A season may already be running when the world is created. The check keeps it from getting a
    // second chain.
    if (season && !course.IsPlanned(tx, season->Id)) Plan(tx, *season);
});

// A new world creates its past seasons before its first events begin: the newest season must have the highest id.
const Adds<ServerStart, Transaction> start([](Transaction& tx, ServerStart&) {
    // Due a second ago, so that it comes before jobs that are due now.
    if (!SeasonPast::IsRemembered(tx)) found.Plan(tx, tx.Now() - 1);
});

const EventListener begins(GameEventType::TeamVsTeam, EventMoment::Begins, [](Transaction& tx, EventInstance& season) {
    // While the past is missing, the event is ignored here; `found` plans the running season
    // itself afterwards.
    if (SeasonPast::IsRemembered(tx)) Plan(tx, season);
});

}

}
