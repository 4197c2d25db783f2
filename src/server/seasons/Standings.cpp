/*
 * Keeps one SeasonTeam row per team and season and answers questions about score, division, rank
 * and prizes from it. Begin inserts the row and GivePoints raises or lowers its score; both also
 * write the new score to the TopTeamVsTeam ranking, so the two stay in step. Division, Place and
 * Position hold 0 until they are set, and once set they take precedence over values worked out
 * from the score. Pages and row numbers come from the same filter and sort order in SQL. Pay turns
 * the result of PrizeFor into a reward waiting on the member's event participation.
 */
#include "server/seasons/Standings.h"

#include "server/events/EventScores.h"
#include "server/events/GameEvents.h"
#include "server/player/Teams.h"
#include "server/seasons/SeasonClock.h"
#include "server/store/Ranking.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/GameEvents.h"
#include "shared/messages/Items.h"
#include "shared/rules/TeamVsTeamHelper.h"
#include "shared/tables/TeamVsTeamChampionshipRewardGSI.h"
#include "shared/tables/TeamVsTeamDivisionGSI.h"

#include <algorithm>
#include <limits>

namespace tolvex::server {

namespace {

// A half-open range: a score belongs to the division if from <= score < below. The highest
// division keeps the maximum as its upper bound.
struct Scores {
    std::int32_t from = 0;
    std::int32_t below = std::numeric_limits<std::int32_t>::max();
};

Scores ScoresOf(std::int32_t division) {
    const auto divisions = Storage::GetGrid<TeamVsTeamDivisionGSI>();
    const auto own = divisions->Get(division);
    Scores scores{.from = own ? own->Requirement : 0};
    // The upper bound is the smallest requirement above the division's own, whatever the order of
    // the rows. With requirements 0, 100 and 250, the division at 100 gets the range 100 to 249.
    for (const auto& [id, row] : divisions->Values())
        if (row->Requirement > scores.from) scores.below = std::min(scores.below, row->Requirement);
    return scores;
}

// All teams, until it is known which of them take part.
constexpr auto inSeason = "WHERE InstanceId = ?1 AND (TakesPart OR NOT EXISTS"
                          " (SELECT 1 FROM seasonTeams WHERE InstanceId = ?1 AND TakesPart)) ";
// Callers bind the season as ?1 and the two bounds from ScoresOf as ?2 and ?3; their own
// parameters start at ?4.
constexpr auto inDivision = "WHERE InstanceId = ?1 AND TakesPart AND Score >= ?2 AND Score < ?3 ";

void Wait(Transaction& tx, const EventInstance& season, std::int64_t manager, std::int32_t stage,
          const ItemIdCounts& items) {
    EventParticipant& part = EventScores::PartOf(tx.PlayerOf(manager), season);
    // Replaces whatever waited under this stage. The message below then carries the rewards of all
    // stages, not just the new one.
    part.StageRewards[stage] = items;
    GameEventRewardsUpdatedDTO told{.Id = season.Id, .GameEventId = season.EventId, .Instance = season.Number};
    for (const auto& [waiting, rewards] : part.StageRewards)
        told.StageRewards.Emplace()[waiting] = CountableItemDTO::FromItemIdCountArray(rewards);
    tx.Push(manager, CustomEventCode::GameEventRewardsUpdated, told);
}

}

const EventInstance* Standings::NewestSeason(Transaction& tx) {
    return NewestEvent(tx, GameEventType::TeamVsTeam);
}

const SeasonTeam* Standings::Find(Transaction& tx, std::int64_t season, std::int64_t team) {
    return tx.ReadFirst<SeasonTeam>("WHERE InstanceId = ? AND TeamId = ?", season, team);
}

void Standings::Begin(Transaction& tx, const EventInstance& season, std::int64_t team) {
    const SeasonTeam* last = tx.ReadFirst<SeasonTeam>("WHERE TeamId = ? ORDER BY InstanceId DESC", team);
    // The newest row already belongs to this season, so a repeated call neither adds a second row
    // nor resets the score.
    if (last && last->InstanceId == season.Id) return;
    // A team without an earlier season is looked up as division 0. If the grid has no such row, it
    // starts with 0 points.
    const auto division = Storage::GetGrid<TeamVsTeamDivisionGSI>()->Get(last ? DivisionOf(*last) : 0);
    const std::int32_t score = division ? division->Jumpstart : 0;
    tx.Add(SeasonTeam{.InstanceId = season.Id, .TeamId = team, .Score = score});
    Ranking::OfTeams(tx.GetDatabase(), HighscoreType::TopTeamVsTeam).Put(team, score);
}

void Standings::GivePoints(Transaction& tx, const EventInstance& season, std::int64_t team, std::int32_t points) {
    const SeasonTeam* found = Find(tx, season.Id, team);
    if (!found || points == 0) return;
    SeasonTeam& row = *tx.Change<SeasonTeam>(found->Id);
    row.Score += points;
    Ranking::OfTeams(tx.GetDatabase(), HighscoreType::TopTeamVsTeam).Put(team, row.Score);
    // Players get the new total, not the difference, so a later change in the same batch can
    // simply overwrite it.
    for (const std::int64_t player : Teams::PlayersOf(tx, team))
        tx.PlayerOf(player).Changes.EventScoreUpdated.Emplace()[season.Id] = row.Score;
}

std::int32_t Standings::DivisionOf(const SeasonTeam& team) {
    // A stored division is final; until there is one, it follows the score.
    if (team.Division != 0) return team.Division;
    return Storage::GetGrid<TeamVsTeamDivisionGSI>()->GetDivisionId(team.Score);
}

std::int32_t Standings::PositionOf(Transaction& tx, const SeasonTeam& team) {
    // The championship place outranks the stored position, and only a team with neither is counted
    // live.
    if (team.Place != 0) return team.Place;
    if (team.Position != 0) return team.Position;
    return RowOf(tx, team);
}

std::int32_t Standings::RowOf(Transaction& tx, const SeasonTeam& team) {
    const Scores scores = ScoresOf(DivisionOf(team));
    // Counts the teams that sort before this one. The tuple must match the ORDER BY in Page, or a
    // team's row number would differ from its place in the list. Place = 0 is 0 for teams with a
    // place, so (0, 2, -900, 5) comes before (1, 0, -1200, 3) despite the lower score.
    auto ahead = tx.GetDatabase().Query("SELECT count(*) FROM seasonTeams " + std::string(inDivision) +
                                            "AND (Place = 0, Place, -Score, Id) < (?4, ?5, ?6, ?7)",
                                        team.InstanceId, scores.from, scores.below, std::int64_t{team.Place == 0},
                                        team.Place, -team.Score, team.Id);
    return ahead.Next() ? static_cast<std::int32_t>(ahead.Number(0)) + 1 : 1;
}

Standings::Counts Standings::Count(Transaction& tx, std::int64_t season) {
    Counts counts;
    const auto divisions = Storage::GetGrid<TeamVsTeamDivisionGSI>();
    // Grouping by score means one division lookup per distinct score: three teams with 120 points
    // arrive as one row and add 3. Divisions without teams get no entry.
    for (auto rows = tx.GetDatabase().Query(
             "SELECT Score, count(*) FROM seasonTeams " + std::string(inSeason) + "GROUP BY Score", season);
         rows.Next();) {
        const auto teams = static_cast<std::int32_t>(rows.Number(1));
        counts.all += teams;
        counts.byDivision[divisions->GetDivisionId(static_cast<double>(rows.Number(0)))] += teams;
    }
    return counts;
}

std::vector<const SeasonTeam*> Standings::Page(Transaction& tx, std::int64_t season, std::int32_t division,
                                               std::int32_t from, std::int32_t count) {
    const Scores scores = ScoresOf(division);
    // Id breaks ties, so that equal teams keep their order from one page to the next.
    return tx.ReadAll<SeasonTeam>(std::string(inDivision) +
                                      "ORDER BY Place = 0, Place, Score DESC, Id LIMIT ?4 OFFSET ?5",
                                  season, scores.from, scores.below, count, from);
}

std::vector<EventScores::TeamScore> Standings::Ranked(Transaction& tx, std::int64_t season) {
    std::vector<EventScores::TeamScore> teams;
    for (auto rows = tx.GetDatabase().Query("SELECT TeamId, Score FROM seasonTeams " + std::string(inSeason) +
                                                "ORDER BY Place = 0, Place, Score DESC, Id",
                                            season);
         rows.Next();)
        teams.push_back({rows.Number(0), rows.Fraction(1)});
    return teams;
}

bool Standings::HasEarned(Transaction& tx, const EventInstance& season, std::int64_t manager) {
    const Manager* profile = tx.Read<Manager>(manager);
    if (!profile || profile->TeamId == 0) return false;
    const auto* part = tx.ReadFirst<TeamMember>("WHERE TeamId = ? AND UserId = ?", profile->TeamId, manager);
    // Joining at the very moment the phase starts is already too late.
    return part && part->Level != TeamMembershipLevel::Pending &&
           part->Since < SeasonClock(season).StartOf(TeamVsTeamPhase::Qualification);
}

ItemIdCounts Standings::PrizeFor(Transaction& tx, const EventInstance& season, std::int64_t manager,
                                 TeamVsTeamPhase phase) {
    // The manager's row must exist here. The prize belongs to the current team, so it has to be
    // worked out while the member still belongs to it.
    const SeasonTeam* team = Find(tx, season.Id, tx.Read<Manager>(manager)->TeamId);
    if (!team || !team->TakesPart || !HasEarned(tx, season, manager)) return {};
    if (phase == TeamVsTeamPhase::Qualification) {
        const auto division = Storage::GetGrid<TeamVsTeamDivisionGSI>()->Get(DivisionOf(*team));
        return division ? division->Rewards : ItemIdCounts();
    }
    // Other phases have no prize, and Place stays 0 for teams that didn't reach the championship.
    if (phase != TeamVsTeamPhase::Championship || team->Place == 0) return {};
    const auto place = Storage::GetGrid<TeamVsTeamChampionshipRewardGSI>()->First(
        &TeamVsTeamChampionshipRewardGRSI::Position, team->Place);
    return place ? place->Rewards : ItemIdCounts();
}

void Standings::Pay(Transaction& tx, const EventInstance& season, std::int64_t manager, TeamVsTeamPhase phase) {
    const ItemIdCounts prize = PrizeFor(tx, season, manager, phase);
    // Stages of a phase are consecutive: one that starts at stage 8 and has 4 stages ends at 8 + 4
    // - 1 = 11.
    const std::int32_t lastStage =
        TeamVsTeamHelper::GetPhaseStartStage(phase) + TeamVsTeamHelper::GetStagesInPhase(phase) - 1;
    if (!prize.empty()) Wait(tx, season, manager, lastStage, prize);
}

}
