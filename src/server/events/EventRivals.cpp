// Server-made managers take part in events, so that players have rivals on the leaderboards.
#include "base/core/Seconds.h"
#include "server/events/EventScores.h"
#include "server/events/GameEvents.h"
#include "server/foundation/DiceOf.h"
#include "server/foundation/Jobs.h"
#include "server/people/Career.h"
#include "server/player/Teams.h"
#include "server/social/TeamChallenge.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventMilestoneRewardGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex::server {

namespace {

// The points for the last chest in a partition.
double HighestMilestone(std::int32_t event, const std::string& partition) {
    double highest = 0;
    for (const auto& [id, row] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values())
        if (row->EventId == event && row->EventPartition == partition) highest = std::max(highest, row->Requirement);
    return highest;
}

// Most managers reach the first chests and few the last one. The score depends on their best fighter and on their
// interest in the event, and grows a few times a day at different hours.
double ScoreOf(const Manager& rival, const Career& career, const EventInstance& event, double highest,
               std::int32_t now) {
    constexpr std::int32_t visitsADay = 4;
    constexpr double points = 5; // scores grow in steps of this size
    RandomGenerator dice = DiceOf({rival.Seed, event.Id});
    const double care = dice.NextDouble();
    const std::int32_t length = std::max(event.Ends - event.Starts, 1);
    const std::int32_t visits = std::max(visitsADay * length / day, visitsADay);
    const double gone = static_cast<double>(now - event.Starts) / length;
    std::int32_t made = 0;
    for (std::int32_t visit = 0; visit < visits; ++visit)
        made += dice.NextDouble() < gone ? 1 : 0;
    const double talent = career.Fighters().empty() ? 0.5 : career.Fighters().front().talent;
    // For the fight club event, the keenest managers buy tickets.
    const bool isWithTickets = EventTypeOf(event) == GameEventType::Fightclub;
    return std::floor((isWithTickets ? 2.5 : 1.4) * highest * talent * care * care * made / visits / points) * points;
}

// Managers in a player's team really fight the bosses; for all others only the points for their fights are calculated.
double PointsWithBosses(Transaction& tx, const Manager& rival, const EventInstance& event, std::int32_t now) {
    if (!Teams::PlayersOf(tx, rival.TeamId).empty()) return 0;
    double fights = 0;
    for (std::int32_t time = event.Starts + hour; time <= now; time += hour)
        fights += TeamChallenge::ComesAt(rival.Seed, event, time) ? 1 : 0;
    return fights * EventScores::PointsFor(event, GameEventTaskType::TeamChallengeFight);
}

// Deletes the manager's entries in earlier runs of the event, which nobody can see any more.
void Join(Transaction& tx, const EventInstance& event, const Manager& rival, const std::string& partition,
          double score) {
    constexpr std::int32_t forPlayers = 10;
    Database& rows = tx.GetDatabase();
    rows.Run("DELETE FROM eventParticipants WHERE UserId = ? AND InstanceId IN (SELECT Id FROM eventInstances WHERE"
             " EventId = ? AND Id <> ?)",
             rival.Id, event.EventId, event.Id);
    const std::int64_t board =
        EventScores::IsForTeams(event) ? rival.TeamId : EventScores::BoardFor(tx, event, partition, forPlayers);
    rows.Run("INSERT INTO eventParticipants (InstanceId, UserId, Score, Partition, Board, Rest)"
             " VALUES (?, ?, ?, ?, ?, '{}')",
             event.Id, rival.Id, score, partition, board);
}

// One member's share of the team's points. It is smaller in teams that are larger than others, so that a player's team
// doesn't win by its size alone.
double ShareOf(Transaction& tx, std::int64_t team) {
    const auto members = static_cast<double>(Teams::MembersOf(tx, team).size());
    return 0.17 * std::min(1.0, Career::largestTeam / members);
}

void Play(Transaction& tx, const EventInstance& event, const Manager& rival) {
    const Career career(rival.Seed);
    const std::int32_t now = std::min(tx.Now(), event.Ends);
    const bool isForTeams = EventScores::IsForTeams(event);
    if (isForTeams && rival.TeamId == 0) return;
    const std::string partition =
        isForTeams ? "" : "gymtier_" + std::to_string(career.Tier(event.Starts - rival.Created));
    const double highest = HighestMilestone(event.EventId, partition) * (isForTeams ? ShareOf(tx, rival.TeamId) : 1);
    const double score = EventTypeOf(event) == GameEventType::TeamChallenge
                             ? PointsWithBosses(tx, rival, event, now)
                             : ScoreOf(rival, career, event, highest, now);
    if (score <= 0) return;
    auto part = tx.GetDatabase().Query("SELECT Id, Score FROM eventParticipants WHERE InstanceId = ? AND UserId = ?",
                                       event.Id, rival.Id);
    if (!part.Next())
        Join(tx, event, rival, partition, score);
    else if (part.Fraction(1) < score)
        tx.GetDatabase().Run("UPDATE eventParticipants SET Score = ? WHERE Id = ?", score, part.Number(0));
}

// After a downtime, one run is enough.
const JobKind play(
    "EventRivalsPlay",
    [](Transaction& tx, Job& job) {
        const EventInstance* event = tx.Read<EventInstance>(job.Subject);
        if (!event) return;
        job.ForEach(tx, "SELECT Id FROM managers WHERE IsMadeUp AND Id > ? ORDER BY Id",
                    [&](std::int64_t id) { Play(tx, *event, *tx.Read<Manager>(id)); });
    },
    JobKind::Missed::OnlyTheLast);

// True for events with leaderboards of limited size or with team rankings.
bool HasRivals(const EventInstance& event) {
    const auto row = Storage::GetGrid<GameEventGSI>()->Get(event.EventId);
    return row && row->Type != GameEventType::TeamVsTeam &&
           (row->Scope == GameEventScope::Team ||
            (row->Scope == GameEventScope::User && row->MaxParticipantsPerPartition > 0));
}

const EventListener begins(EventMoment::Begins, [](Transaction& tx, EventInstance& event) {
    if (HasRivals(event)) play.Repeat(tx, tx.Now() + hour, hour, event.Id);
});
// Runs once more for the final scores.
const EventListener ends(EventMoment::Ends, [](Transaction& tx, EventInstance& event) {
    if (HasRivals(event)) play.Plan(tx, tx.Now(), event.Id);
});

}

}
