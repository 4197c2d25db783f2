/*
 * Makes up results for seasons and matchups that were never played, and computes their fights
 * later on demand. Remember simulates a row of seasons in memory with each team's best fighters,
 * carries the scores from one to the next, and saves the newest ones with their championships.
 * Invent stores winners without fights; Recall later turns these entries into real fights, with
 * the stored winner as the wanted result. The end of the generated past is kept in the world's
 * state, where the season job checks it before it plans anything.
 */
#include "server/seasons/SeasonPast.h"

#include "base/core/CustomDate.h"
#include "server/fights/Fights.h"
#include "server/foundation/DiceOf.h"
#include "server/player/Teams.h"
#include "server/seasons/Matchups.h"
#include "server/seasons/Rosters.h"
#include "server/seasons/SeasonClock.h"
#include "server/seasons/Standings.h"
#include "server/seasons/TitleTree.h"
#include "server/store/Ranking.h"
#include "shared/data/Storage.h"
#include "shared/enums/TeamMembershipLevel.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/TeamVsTeamHelper.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/TeamVsTeamDivisionGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>
#include <cmath>
#include <set>

namespace tolvex::server {

// Zero means that the past hasn't been created yet; IsRemembered relies on this.
struct SeasonPastState {
    std::int32_t Until = 0; // the end of the generated past
    DESCRIBED(SeasonPastState)
};
DESCRIBE(SeasonPastState) {
    FIELDS(Until);
}

namespace {

constexpr int seasons = 8; // simulated seasons; after these, the size of the divisions is stable
// The seasons before these only serve to move the scores.
constexpr int told = 2;    // the number of seasons that are saved

// The chance that red wins, from the skill points of both fighters.
double ChanceOf(std::int32_t red, std::int32_t blue) {
    constexpr double edge = 4.3;
    // Equal fighters get 0.5; 1100 points against 1000 give about 0.6. Both values are raised to
    // at least 1, so a fighter without skill points can't cause a division by zero.
    return 1 / (1 + std::pow(static_cast<double>(std::max(blue, 1)) / std::max(red, 1), edge));
}

// A team's best fighter in a weight class.
struct Best {
    std::uint8_t weightClass = 0;
    std::int64_t fighter = 0;
    std::int32_t strength = 0;
};

// `best` is sorted by weight class with one entry for each, because the query groups and orders
// its rows that way. Meet compares entries by index and depends on it.
struct Contestant {
    std::int64_t team = 0;
    std::vector<Best> best;
    std::int32_t score = 0;
};

// Returns one team, or all teams with a fighter in every weight class.
std::vector<Contestant> FindContestants(Transaction& tx, std::int64_t team = 0) {
    std::vector<Contestant> teams;
    // Both forms use ?2, so the same arguments fit: with team 0 the condition becomes "TeamId > 0"
    // and matches every real team.
    const std::string which = team == 0 ? "t.TeamId > ?2" : "t.TeamId = ?2";
    // With a single max(), SQLite takes the plain column f.Id from the row that has the maximum,
    // so Id and strength belong to the same fighter. CROSS JOIN makes it read the members first,
    // and the plus sign keeps it from using an index on Role.
    for (auto rows = tx.GetDatabase().Query("SELECT t.TeamId, f.WeightClass, f.Id, max(f.SumSkills) FROM teamMembers t"
                                            " CROSS JOIN fighters f ON f.UserId = t.UserId WHERE " +
                                                which +
                                                " AND t.Level <> ?1 AND +f.Role = 0 AND f.Level >= 5"
                                                " GROUP BY t.TeamId, f.WeightClass ORDER BY t.TeamId, f.WeightClass",
                                            TeamMembershipLevel::Pending, team);
         rows.Next();) {
        // Rows of a team follow each other, so a new id means that the previous team is complete.
        if (teams.empty() || teams.back().team != rows.Number(0)) teams.push_back({.team = rows.Number(0)});
        teams.back().best.push_back({.weightClass = static_cast<std::uint8_t>(rows.Number(1)),
                                     .fighter = rows.Number(2),
                                     .strength = static_cast<std::int32_t>(rows.Number(3))});
    }
    const auto classes = Storage::GetGrid<WeightClassGSI>()->Count();
    // A single team is returned even if it lacks a class; Invent copes with that by matching the
    // classes itself.
    if (team == 0) std::erase_if(teams, [&](const Contestant& one) { return std::ssize(one.best) < classes; });
    return teams;
}

// A qualification matchup: ten points for each won fight, and twenty for winning the matchup.
void Meet(RandomGenerator& random, Contestant& red, Contestant& blue) {
    int wins = 0;
    const auto classes = static_cast<int>(red.best.size());
    for (std::size_t i = 0; i < red.best.size(); ++i)
        if (random.NextDouble() < ChanceOf(red.best[i].strength, blue.best[i].strength)) ++wins;
    // With 8 classes and 5 wins, red gets 50 + 20 = 70 points and blue 30. At 4 wins each, the
    // bonus is shared and both get 50.
    red.score += 10 * wins + (2 * wins > classes ? 20 : 2 * wins == classes ? 10 : 0);
    blue.score += 10 * (classes - wins) + (2 * wins < classes ? 20 : 2 * wins == classes ? 10 : 0);
}

void PlayQualification(RandomGenerator& random, std::vector<Contestant>& teams) {
    const auto divisions = Storage::GetGrid<TeamVsTeamDivisionGSI>();
    // Teams start with the fixed score of the division they reached in the season before, not with
    // their old score. A score of 0 stays 0, as in the first simulated season.
    for (Contestant& one : teams)
        one.score = one.score == 0 ? 0 : divisions->GetDivision(one.score)->Jumpstart;
    std::set<std::pair<std::int64_t, std::int64_t>> met;
    for (int day = 0; day < TeamVsTeamHelper::GetStagesInPhase(TeamVsTeamPhase::Qualification); ++day) {
        // Highest score first, sorted again each day since the last results have changed the
        // order. Teams with equal scores keep their places.
        std::ranges::stable_sort(teams, std::greater(), &Contestant::score);
        std::vector<std::int64_t> order;
        for (const Contestant& one : teams)
            order.push_back(one.team);
        const auto find = [&](std::int64_t team) { return std::ranges::find(teams, team, &Contestant::team); };
        for (const auto& [red, blue] : Matchups::PairUp(std::move(order), met)) {
            // The smaller id comes first, so a pair is the same entry whichever team is red.
            met.insert(std::minmax(red, blue));
            // Blue is 0 for a team left without an opponent.
            if (blue == 0)
                find(red)->score += ConfigHelper::GetInt(ConfigTypes::tvt_points_gained_from_no_contest);
            else
                Meet(random, *find(red), *find(blue));
        }
    }
}

const EventInstance& Instance(Transaction& tx, std::int32_t eventId, const GameEventGRSI& row, DateTime start) {
    const std::int32_t starts = CustomDate::ToCustomDate(start);
    // An instance with the same start is used again, so a repeated run doesn't add a second one
    // for the same season.
    for (const EventInstance* known : tx.ReadAll<EventInstance>("WHERE EventId = ? ORDER BY Id", eventId))
        if (known->Starts == starts) return *known;
    return tx.Add(EventInstance{.EventId = eventId,
                                .Number = row.GetPastEventsCount(start),
                                .Starts = starts,
                                .Ends = CustomDate::ToCustomDate(start + row.Duration),
                                .IsOver = true});
}

// Plays the whole championship at once.
void PlayChampionship(Transaction& tx, const SeasonClock& clock) {
    // Has to come first, since the loop reads the matchups that it plants. In the loop, Invent
    // must set the winners before Settle handles the matchup.
    TitleTree::Plant(tx, clock);
    for (const TeamMatchup* one : tx.ReadAll<TeamMatchup>("WHERE InstanceId = ? ORDER BY Seed", clock.Event().Id)) {
        TeamMatchup& matchup = *tx.Change<TeamMatchup>(one->Id);
        SeasonPast::Invent(tx, matchup);
        Matchups::Settle(tx, matchup);
    }
}

void ClosePast(Transaction& tx, const EventInstance& season) {
    for (const SeasonTeam* seen : tx.ReadAll<SeasonTeam>("WHERE InstanceId = ?", season.Id)) {
        SeasonTeam& team = *tx.Change<SeasonTeam>(seen->Id);
        // Computed while the row still has its old division and position.
        const std::int32_t position = Standings::PositionOf(tx, team);
        team.Division = Standings::DivisionOf(team);
        team.Position = position;
        if (team.Place == 1) Teams::Crown(tx, team.TeamId);
        Ranking::OfTeams(tx.GetDatabase(), HighscoreType::TopTeamVsTeam).Put(team.TeamId, team.Score);
    }
}

}

void SeasonPast::Remember(Transaction& tx) {
    // Set before the checks below, so the past counts as created even if the event is disabled and
    // no season is generated.
    tx.World().Get<SeasonPastState>().Until = tx.Now();
    const auto row = Storage::GetGrid<GameEventGSI>()->First(
        [](const GameEventGRSI& one) { return one.Type == GameEventType::TeamVsTeam; });
    if (!row || row->IsDisabled || !row->IsRepeating) return;
    const DateTime now = CustomDate::ToDateTime(tx.Now());
    const TimeSpan period = row->Duration + row->HiddenDuration;
    DateTime newest = row->GetMostRecentInstance(now); // the last season that is over
    // During a season, the most recent instance is the running one, so the last finished season is
    // one period earlier.
    if (row->IsOngoing(now)) newest = newest - period;

    // Read once: all simulated seasons use today's fighters, and only the scores change between
    // them.
    auto teams = FindContestants(tx);
    RandomGenerator random = DiceOf({seasons, told});
    // Counts down from the oldest season, at 7 periods before the newest, to the newest at 0.
    // Scores thus build up in order, saved seasons get rising ids, and the latest champion is
    // crowned last.
    for (int back = seasons - 1; back >= 0; --back) {
        const DateTime start = newest - TimeSpan{period.Ticks * back};
        if (start < row->StartTime) continue;
        PlayQualification(random, teams);
        if (back >= told) continue;
        const EventInstance& season = Instance(tx, static_cast<std::int32_t>(row->InnerKey()), *row, start);
        // After a repair of the store, the season may still be known.
        if (tx.ReadFirst<SeasonTeam>("WHERE InstanceId = ?", season.Id)) continue;
        for (const Contestant& one : teams)
            tx.Add(SeasonTeam{.InstanceId = season.Id, .TeamId = one.team, .Score = one.score, .TakesPart = true});
        PlayChampionship(tx, SeasonClock(season));
        ClosePast(tx, season);
    }
}

bool SeasonPast::IsRemembered(Transaction& tx) {
    return tx.World().Get<SeasonPastState>().Until != 0;
}

bool SeasonPast::IsBefore(Transaction& tx, std::int32_t date) {
    // Before the past is created, `Until` is 0 and no real date lies before it.
    return date < tx.World().Get<SeasonPastState>().Until;
}

void SeasonPast::Invent(Transaction& tx, TeamMatchup& matchup) {
    RandomGenerator random = DiceOf({matchup.InstanceId, matchup.Id});
    const auto red = FindContestants(tx, matchup.RedId), blue = FindContestants(tx, matchup.BlueId);
    // Without two teams that have suitable fighters there are no fights, but the matchup is still
    // closed and published below, so the season can go on.
    if (matchup.RedId != 0 && matchup.BlueId != 0 && !red.empty() && !blue.empty())
        for (const Best& one : red.front().best) {
            const auto other = std::ranges::find(blue.front().best, one.weightClass, &Best::weightClass);
            // Classes that are excluded, or for which blue has nobody, get no entry.
            if (one.weightClass == matchup.ExcludedClass || other == blue.front().best.end()) continue;
            const bool isRed = random.NextDouble() < ChanceOf(one.strength, other->strength);
            matchup.Fights.push_back({.WeightClass = one.weightClass,
                                      .RedId = one.fighter,
                                      .BlueId = other->fighter,
                                      .WinnerId = isRed ? one.fighter : other->fighter});
        }
    matchup.State = MatchupState::Closed;
    Matchups::Publish(tx, matchup);
}

void SeasonPast::Recall(Transaction& tx, TeamMatchup& matchup) {
    std::int32_t date = matchup.Date;
    for (MatchupFight& one : matchup.Fights) {
        // Entries that already have a fight are left alone, as are those without an opponent. If a
        // fighter no longer exists, the entry keeps its invented winner.
        if (one.FightId != 0 || one.RedId == 0 || one.BlueId == 0) continue;
        if (!tx.Read<Fighter>(one.RedId) || !tx.Read<Fighter>(one.BlueId)) continue;
        const Fight& fight = Fights::Remember(tx,
                                              {.Red = one.RedId,
                                               .Blue = one.BlueId,
                                               .Category = FightCategory::TeamVsTeam,
                                               .Subject = matchup.Id,
                                               .Date = date},
                                              one.WinnerId);
        one.FightId = fight.Id;
        // Both fighters enter with full health. This is set before KeepWounds receives the entry.
        one.RedBefore = tx.Read<Fighter>(one.RedId)->MaxHealth;
        one.BlueBefore = tx.Read<Fighter>(one.BlueId)->MaxHealth;
        Matchups::KeepWounds(tx, fight, one);
        // The computed fight has the last word over the invented winner; only a tie leaves that
        // one in place.
        if (fight.FightResult != FightResult::Tie)
            one.WinnerId = fight.FightResult == FightResult::RedWinner ? fight.RedId : fight.BlueId;
        // `date` is the start of the next fight. A first fight of 312.4 seconds counts as 313, so
        // `Duration` becomes 313; the delay is added afterwards and only counts once another fight
        // follows.
        date += static_cast<std::int32_t>(std::ceil(fight.FightTime));
        matchup.Duration = date - matchup.Date;
        date += ConfigHelper::GetInt(ConfigTypes::tvt_delay_between_fights);
    }
}

}
