/*
 * Takes a matchup between two teams from the draw to the settled result. Draw pairs the teams by
 * points, Name fixes both lineups and Close turns them into fights. HearOfFight gets each computed
 * fight back, notes its result and either sets the date of the next one or calls Publish. Publish
 * works out the winner and the points and plans a job for the end of the last fight; that job
 * calls Settle, which hands out the points and carries wounds over to the roster. The matchup's
 * State ties the steps together: Publish and Settle return at once unless the step before them has
 * just been done, so a repeated call changes nothing.
 */
#include "server/seasons/Matchups.h"

#include "server/fights/FightRecords.h"
#include "server/fights/Fights.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Jobs.h"
#include "server/player/Teams.h"
#include "server/seasons/Rosters.h"
#include "server/seasons/SeasonClock.h"
#include "server/seasons/Standings.h"
#include "server/seasons/TitleTree.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace tolvex::server {

namespace {

// Agree gives this category to its fights and the listener at the end asks for the same one. If
// they differed, HearOfFight would never get the results.
constexpr auto category = FightCategory::TeamVsTeam;
// Half of pointsOfMatchup: an even matchup gives 10 to each team, so the same 20 points are handed
// out as for a win.
constexpr std::int32_t pointsOfEvenMatchup = 10;
using Matchups::pointsOfFight, Matchups::pointsOfMatchup;

// Publish plans this job with the matchup's id as its subject. If the matchup is gone by then,
// nothing happens.
const JobKind end("TeamMatchupEnds", [](Transaction& tx, Job& job) {
    if (TeamMatchup* matchup = tx.Change<TeamMatchup>(job.Subject)) Matchups::Settle(tx, *matchup);
});

// Returns null if the team has no assigned fighter in the class, or if the row's fighter no longer
// exists. Team 0 stands for a missing opponent, so rows without a team must not match it.
const SeasonFighter* ChosenOf(Transaction& tx, std::int64_t team, std::uint8_t weightClass) {
    const auto* found =
        tx.ReadFirst<SeasonFighter>("WHERE TeamId = ? AND TeamId <> 0 AND WeightClass = ? AND Status = ? AND Rests = 0",
                                    team, weightClass, TeamVsTeamFighterStatus::Assigned);
    return found && tx.Read<Fighter>(found->FighterId) ? found : nullptr;
}

std::int32_t HealthOf(const Fighter& fighter, double part) {
    return static_cast<std::int32_t>(std::lround(fighter.MaxHealth * part));
}

// Needs both fighters, and both must exist, because their records are read without a check;
// ChosenOf sees to that. All fights start with the matchup's own date, and HearOfFight moves the
// later ones when the fight before them is known.
void Agree(Transaction& tx, const TeamMatchup& matchup, MatchupFight& meeting) {
    Fight& fight = Fights::Agree(tx, {.Red = meeting.RedId,
                                      .Blue = meeting.BlueId,
                                      .Category = category,
                                      .Subject = matchup.Id,
                                      .Date = matchup.Date});
    // A Fight holds health as a share, a MatchupFight in points, so 125 of 250 becomes 0.5. The
    // cast comes before the division, which would otherwise cut the share to 0 or 1, and the lower
    // bound of 1 avoids dividing by zero.
    const auto partOf = [&](std::int64_t fighter, std::int32_t health) {
        return static_cast<double>(health) / std::max(tx.Read<Fighter>(fighter)->MaxHealth, 1);
    };
    fight.RedHealth = partOf(meeting.RedId, meeting.RedBefore);
    fight.BlueHealth = partOf(meeting.BlueId, meeting.BlueBefore);
    Fights::ClosePlans(tx, fight);
    // HearOfFight finds the entry again by this id, and IsOpen tells it that the result is still
    // due.
    meeting.FightId = fight.Id;
    meeting.IsOpen = true;
}

// Starts the next fight after this one and a short break.
void HearOfFight(Transaction& tx, Fight& fight) {
    TeamMatchup* matchup = tx.Change<TeamMatchup>(fight.Subject);
    // Once the matchup is published, its result is fixed, so a late fight no longer changes it.
    if (!matchup || matchup->State != MatchupState::Closed) return;
    const auto fought = std::ranges::find(matchup->Fights, fight.Id, &MatchupFight::FightId);
    if (fought == matchup->Fights.end()) return;
    fought->IsOpen = false;
    // A tie sets no winner, so it counts as a win for neither team.
    if (fight.FightResult != FightResult::Tie)
        fought->WinnerId = fight.FightResult == FightResult::RedWinner ? fight.RedId : fight.BlueId;
    fought->BySubmission = fight.WinTypeId == FightResultTypesEnum::Submission;
    // Must come before Publish, because WinnerOf may compare the health that is left.
    Matchups::KeepWounds(tx, fight, *fought);
    // The entries stand in the order in which they are fought, so the first open one is next. When
    // none is open, all results are in.
    const auto next = std::ranges::find(matchup->Fights, true, &MatchupFight::IsOpen);
    if (next == matchup->Fights.end()) return Matchups::Publish(tx, *matchup);
    // With a start at 1000, a fight time of 62.3 seconds and a delay of 30, the next fight starts
    // at 1000 + 63 + 30 = 1093. Rounding up keeps it from starting before the last one ends.
    if (Fight* follows = tx.Change<Fight>(next->FightId))
        follows->Date = fight.Date + static_cast<std::int32_t>(std::ceil(fight.FightTime)) +
                        ConfigHelper::GetInt(ConfigTypes::tvt_delay_between_fights);
}

// Adds up health points, not shares. A fighter without an opponent counts with all the health he
// came with, since Meet sets both values alike.
std::int32_t StrengthLeft(const TeamMatchup& matchup, bool ofRed) {
    std::int32_t sum = 0;
    for (const MatchupFight& fight : matchup.Fights)
        sum += ofRed ? fight.RedAfter : fight.BlueAfter;
    return sum;
}

// A championship matchup always has a winner: if the wins are equal, the team with more health left.
std::int64_t WinnerOf(const TeamMatchup& matchup) {
    // One of the ids is 0 here, so the sum is the id of the team that is present, or 0 if both are
    // missing.
    if (matchup.RedId == 0 || matchup.BlueId == 0) return matchup.RedId + matchup.BlueId;
    const std::int32_t red = matchup.WinsOf(matchup.RedId), blue = matchup.WinsOf(matchup.BlueId);
    if (red != blue) return red > blue ? matchup.RedId : matchup.BlueId;
    // Seed 0 means qualification, where an even matchup stays without a winner.
    if (matchup.Seed == 0) return 0;
    // If even the health left is equal, red wins, so that the championship can go on.
    return StrengthLeft(matchup, true) >= StrengthLeft(matchup, false) ? matchup.RedId : matchup.BlueId;
}

// Reads matchup.WinnerId, which must be set first. A team that wins five fights and the matchup
// gets 5 * 10 + 20 = 70, one that loses with four wins gets 40, and at four wins each both get 50.
// Championship matchups give no points.
std::int32_t PointsOf(const TeamMatchup& matchup, std::int64_t team) {
    if (team == 0 || matchup.Seed != 0) return 0;
    if (matchup.Other(team) == 0) return ConfigHelper::GetInt(ConfigTypes::tvt_points_gained_from_no_contest);
    const std::int32_t more = matchup.WinnerId == team ? pointsOfMatchup
                              : matchup.WinnerId == 0  ? pointsOfEvenMatchup
                                                       : 0;
    return pointsOfFight * matchup.WinsOf(team) + more;
}

// Fighters who lost by submission leave the lineup and rest for some matchups. This matchup counts as rest for the
// others.
void Nurse(Transaction& tx, const TeamMatchup& matchup, std::int64_t team) {
    for (const SeasonFighter* seen : Rosters::Of(tx, team)) {
        const auto fight = std::ranges::find_if(matchup.Fights, [&](const MatchupFight& one) {
            return one.RedId == seen->FighterId || one.BlueId == seen->FighterId;
        });
        // The fighter didn't take part, so one matchup of his rest is over.
        if (fight == matchup.Fights.end()) {
            if (seen->Rests > 0) --tx.Change<SeasonFighter>(seen->Id)->Rests;
            continue;
        }
        SeasonFighter& row = *tx.Change<SeasonFighter>(seen->Id);
        const bool isRed = fight->RedId == row.FighterId;
        const std::int32_t before = isRed ? fight->RedBefore : fight->BlueBefore;
        // Scales the health by the part that he kept: a row at 0.8 whose fighter went from 200 to
        // 150 points ends at 0.8 * 0.75 = 0.6. Without an opponent, both values are equal and the
        // health stays. The check avoids dividing by zero.
        if (before > 0) row.Health *= static_cast<double>(isRed ? fight->RedAfter : fight->BlueAfter) / before;
        if (fight->BySubmission && fight->WinnerId != row.FighterId) {
            row.Rests = ConfigHelper::GetInt(ConfigTypes::tvt_submission_penalty);
            // Change also calls Mark without the lock, so this branch frees the fighter just as
            // the other one does.
            Rosters::Change(tx, row, TeamVsTeamFighterStatus::Accepted);
        } else {
            // Takes away the lock that Meet has set; the fighter stays in the lineup.
            Rosters::Mark(tx, row);
        }
    }
}

}

Matchups::Pairs Matchups::PairUp(std::vector<std::int64_t> teams,
                                 const std::set<std::pair<std::int64_t, std::int64_t>>& met) {
    // The set holds each pair with the lower id first, so the question has to be put in that order
    // too. Going without an opponent is stored as (0, team), and haveMet(team, 0) finds it.
    const auto haveMet = [&](std::int64_t one, std::int64_t other) { return met.contains(std::minmax(one, other)); };
    Pairs pairs;
    if (teams.size() % 2 == 1) {
        // Searches from the weakest team upwards. With teams 5, 3, 8 and (0, 8) in the set, 3 goes
        // free and 5 meets 8. If every team has been free before, the last one is free again.
        auto free = std::find_if(teams.rbegin(), teams.rend(), [&](std::int64_t team) { return !haveMet(team, 0); });
        if (free == teams.rend()) free = teams.rbegin();
        pairs.emplace_back(*free, 0);
        // base() of a reverse iterator points to the element after it, so one more step gives the
        // team itself. Its id has to be read before this, as erasing ends the iterator's validity.
        teams.erase(std::next(free).base());
    }
    // The number of teams is even from here on, so whenever there is a first team there is also a
    // second one to fall back on.
    while (!teams.empty()) {
        const std::int64_t first = teams.front();
        auto other =
            std::find_if(teams.begin() + 1, teams.end(), [&](std::int64_t team) { return !haveMet(first, team); });
        if (other == teams.end()) other = teams.begin() + 1;
        pairs.emplace_back(first, *other);
        // The later element goes first: erasing the front would move the others and make this
        // iterator invalid.
        teams.erase(other);
        teams.erase(teams.begin());
    }
    // The last teams may all have met. They swap opponents with the nearest pair.
    for (auto& [first, second] : pairs) {
        if (!haveMet(first, second)) continue;
        // If 3 and 4 have met, the pairs (1, 2) and (3, 4) become (1, 4) and (3, 2), provided that
        // neither of those is a repeat. The search starts with the lowest pairs, so the ranks stay
        // close. A repeated pair never finds itself, and if nothing fits, it stays as it is.
        const auto other = std::find_if(pairs.rbegin(), pairs.rend(), [&](const auto& pair) {
            return !haveMet(first, pair.second) && !haveMet(pair.first, second);
        });
        if (other != pairs.rend()) std::swap(second, other->second);
    }
    return pairs;
}

namespace {

// What PairUp needs to know about a season.
struct Scoreboard {
    std::vector<std::int64_t> teams; // the best first
    // The lower id comes first, and 0 stands for no opponent, as PairUp expects.
    std::set<std::pair<std::int64_t, std::int64_t>> met;
};

// Includes the points of today's fights, which are still being watched.
Scoreboard ScoreboardOf(Transaction& tx, std::int64_t season) {
    // The queries below read the tables directly and not through the transaction's records, so
    // Write comes first.
    tx.Write();
    Scoreboard board;
    std::map<std::int64_t, std::int32_t> scores;
    for (auto rows =
             tx.GetDatabase().Query("SELECT TeamId, Score FROM seasonTeams WHERE InstanceId = ? AND TakesPart", season);
         rows.Next();)
        scores[rows.Number(0)] = static_cast<std::int32_t>(rows.Number(1));
    for (auto rows = tx.GetDatabase().Query("SELECT RedId, BlueId, RedPoints, BluePoints, State FROM teamMatchups"
                                            " WHERE InstanceId = ?",
                                            season);
         rows.Next();) {
        // Must stay above the check of the state, since matchups that are over count as met too.
        board.met.insert(std::minmax(rows.Number(0), rows.Number(1)));
        // Settle has already given out the points of these matchups; adding them here would count
        // them twice.
        if (rows.Number(4) == static_cast<std::int64_t>(MatchupState::Over)) continue;
        scores[rows.Number(0)] += static_cast<std::int32_t>(rows.Number(2));
        scores[rows.Number(1)] += static_cast<std::int32_t>(rows.Number(3));
    }
    // Matchups without an opponent have added an entry for team 0, which would otherwise be paired
    // like a real team.
    scores.erase(0);
    for (const auto& [team, score] : scores)
        board.teams.push_back(team);
    // The map gives the teams in the order of their ids and the sort is stable, so among equal
    // points the lower id comes first and the draw can be repeated with the same result.
    std::ranges::stable_sort(board.teams, std::greater(), [&](std::int64_t team) { return scores.at(team); });
    return board;
}

}

void Matchups::Draw(Transaction& tx, const SeasonClock& clock, std::int32_t stage) {
    const std::int64_t season = clock.Event().Id;
    Scoreboard board = ScoreboardOf(tx, season);
    std::set<std::int64_t> played;
    for (auto rows = tx.GetDatabase().Query("SELECT DISTINCT TeamId FROM managers WHERE NOT IsMadeUp"); rows.Next();)
        played.insert(rows.Number(0));
    // The first of each pair becomes red. A team without an opponent is always the first, so its
    // matchup has BlueId 0.
    Pairs pairs = PairUp(std::move(board.teams), board.met);
    // Fights are computed in this order: matchups with players come first, so that viewers needn't wait.
    std::ranges::stable_partition(
        pairs, [&](const auto& pair) { return played.contains(pair.first) || played.contains(pair.second); });
    for (const auto& [red, blue] : pairs)
        tx.Add(TeamMatchup{.InstanceId = season,
                           .Stage = stage,
                           .RedId = red,
                           .BlueId = blue,
                           .State = MatchupState::Drawn,
                           .Date = clock.FightsBegin(stage)});
}

const TeamMatchup* Matchups::LastOf(Transaction& tx, std::int64_t season, std::int64_t team) {
    return tx.ReadFirst<TeamMatchup>(
        "WHERE InstanceId = ?1 AND (RedId = ?2 OR BlueId = ?2) AND State = ?3 ORDER BY Date DESC", season, team,
        MatchupState::Over);
}

// A matchup counts as the next one until Settle marks it as over, even while it is being fought.
// MayChoose and Settle both rely on this.
const TeamMatchup* Matchups::NextOf(Transaction& tx, std::int64_t season, std::int64_t team) {
    return tx.ReadFirst<TeamMatchup>(
        "WHERE InstanceId = ?1 AND (RedId = ?2 OR BlueId = ?2) AND State <> ?3 ORDER BY Date", season, team,
        MatchupState::Over);
}

std::map<std::int64_t, std::int32_t> Matchups::PointsByManager(Transaction& tx, std::int64_t season,
                                                               std::int64_t team) {
    std::map<std::int64_t, std::int32_t> points;
    for (const TeamMatchup* matchup : tx.ReadAll<TeamMatchup>(
             "WHERE InstanceId = ?1 AND (RedId = ?2 OR BlueId = ?2) AND State = ?3", season, team, MatchupState::Over))
        for (const MatchupFight& fight : matchup->Fights) {
            // The id is 0 if the team had nobody in this fight. Such entries are skipped, as are
            // fighters who are gone or have no manager.
            const std::int64_t id = team == matchup->RedId ? fight.RedId : fight.BlueId;
            const Fighter* fighter = id != 0 ? tx.Read<Fighter>(id) : nullptr;
            // Adding 0 matters: it creates the entry for a manager whose fighters haven't won.
            if (fighter && fighter->UserId) points[*fighter->UserId] += fight.WinnerId == id ? pointsOfFight : 0;
        }
    return points;
}

bool Matchups::MayChoose(Transaction& tx, const SeasonClock& clock, std::int64_t team) {
    const TeamMatchup* next = NextOf(tx, clock.Event().Id, team);
    // The comparison relies on the order of the states, in which those before the naming come
    // first. While an earlier matchup is unfinished, NextOf returns that one, so the team can't
    // choose for a later one yet.
    return next && next->State <= MatchupState::Drawn && tx.Now() < clock.NamesClose(next->Stage);
}

void Matchups::Name(Transaction& tx, TeamMatchup& matchup) {
    // Choose fills the places that the players have left empty, so it has to run before the
    // lineups are revealed.
    for (const std::int64_t team : {matchup.RedId, matchup.BlueId})
        if (team != 0) Rosters::Choose(tx, team);
    matchup.State = MatchupState::Named;
    Tell(tx, matchup);
}

std::int32_t Matchups::HealthAtStart(Transaction& tx, const TeamMatchup& matchup, const SeasonFighter& fighter) {
    const SeasonClock clock(*tx.Read<EventInstance>(matchup.InstanceId));
    // Before the stage starts, the coming recovery is added in advance; later the stored value is
    // taken as it is. With 0.4 and a recovery of half the missing health, a fighter with 300
    // points starts with 0.7 * 300 = 210.
    const bool recoversBefore = tx.Now() < clock.StartOf(matchup.Stage);
    const double health = recoversBefore ? Rosters::Recovered(fighter.Health) : fighter.Health;
    // The lower bound lets a badly wounded fighter still start with some health.
    return HealthOf(*tx.Read<Fighter>(fighter.FighterId), std::max(health, FightRecords::leastHealth));
}

MatchupFight Matchups::Meet(Transaction& tx, const TeamMatchup& matchup, std::uint8_t weightClass) {
    MatchupFight meeting{.WeightClass = weightClass};
    if (const SeasonFighter* red = ChosenOf(tx, matchup.RedId, weightClass)) {
        meeting.RedId = red->FighterId;
        // Both values start equal, so the health stays unchanged if no fight takes place or no
        // record of it is found.
        meeting.RedBefore = meeting.RedAfter = HealthAtStart(tx, matchup, *red);
        // Locks the fighter until Nurse marks him again after the matchup.
        Rosters::Mark(tx, *red, true);
    }
    const SeasonFighter* blue = ChosenOf(tx, matchup.BlueId, weightClass);
    if (blue && tx.Server().Pulled().absent != weightClass) {
        meeting.BlueId = blue->FighterId;
        meeting.BlueBefore = meeting.BlueAfter = HealthAtStart(tx, matchup, *blue);
        Rosters::Mark(tx, *blue, true);
    }
    // At most one id isn't 0 here, so the sum is the lone fighter, or 0 if both sides are empty.
    if (meeting.RedId == 0 || meeting.BlueId == 0) meeting.WinnerId = meeting.RedId + meeting.BlueId;
    return meeting;
}

void Matchups::KeepWounds(Transaction& tx, const Fight& fight, MatchupFight& fought) {
    // Without a record, the values that Meet has set remain, as if the fight had cost no health.
    const auto record = FightRecords::Find(tx, fight.Id);
    if (!record) return;
    const FightRecords::Health left = FightRecords::HealthLeft(*record);
    fought.RedAfter = HealthOf(*tx.Read<Fighter>(fight.RedId), left.red);
    fought.BlueAfter = HealthOf(*tx.Read<Fighter>(fight.BlueId), left.blue);
}

void Matchups::Close(Transaction& tx, TeamMatchup& matchup) {
    // If a team no longer exists, the other one has no opponent.
    for (std::int64_t* team : {&matchup.RedId, &matchup.BlueId})
        if (!tx.Read<Team>(*team)) *team = 0;
    // With a team missing there are no fights at all, but the matchup is still closed, so that
    // Publish accepts it.
    if (matchup.RedId != 0 && matchup.BlueId != 0)
        for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys()) {
            // The excluded class gives an empty entry, which isn't stored below.
            MatchupFight meeting =
                weightClass == matchup.ExcludedClass ? MatchupFight() : Meet(tx, matchup, weightClass);
            // Agree writes the fight's id into the entry, so it must run before the entry is
            // copied into the list.
            if (meeting.RedId != 0 && meeting.BlueId != 0) Agree(tx, matchup, meeting);
            // Entries with a single fighter are kept too: they hold his win, and Nurse sees that
            // he wasn't resting.
            if (meeting.RedId != 0 || meeting.BlueId != 0) matchup.Fights.push_back(meeting);
        }
    matchup.State = MatchupState::Closed;
}

void Matchups::Publish(Transaction& tx, TeamMatchup& matchup) {
    if (matchup.State != MatchupState::Closed) return;
    // The matchup lasts at least one second, even if it has no fights.
    std::int32_t over = std::max(matchup.Ends(), matchup.Date + 1);
    for (MatchupFight& fight : matchup.Fights) {
        fight.IsOpen = false;
        if (const Fight* held = fight.FightId != 0 ? tx.Read<Fight>(fight.FightId) : nullptr)
            over = std::max(over, held->Date + static_cast<std::int32_t>(std::ceil(held->FightTime)));
    }
    matchup.Duration = over - matchup.Date;
    // PointsOf reads the winner, so he has to be known before the points are worked out.
    matchup.WinnerId = WinnerOf(matchup);
    matchup.RedPoints = PointsOf(matchup, matchup.RedId);
    matchup.BluePoints = PointsOf(matchup, matchup.BlueId);
    // The result is stored now, but Show holds back the score until the planned job has run.
    matchup.State = MatchupState::Fought;
    end.Plan(tx, over, matchup.Id);
    Tell(tx, matchup);
}

void Matchups::Settle(Transaction& tx, TeamMatchup& matchup) {
    const EventInstance* season = tx.Read<EventInstance>(matchup.InstanceId);
    if (!season || matchup.State != MatchupState::Fought) return;
    // Set before NextOf is asked below, which would otherwise return this same matchup.
    matchup.State = MatchupState::Over;
    for (const std::int64_t team : {matchup.RedId, matchup.BlueId}) {
        if (team == 0) continue;
        Standings::GivePoints(tx, *season, team, team == matchup.RedId ? matchup.RedPoints : matchup.BluePoints);
        Nurse(tx, matchup, team);
    }
    // Must come before the loop below: a team that goes on has to be found in its next matchup, or
    // its fighters would be released.
    if (matchup.Seed != 0) TitleTree::Advance(tx, matchup);
    for (const std::int64_t team : {matchup.RedId, matchup.BlueId})
        if (matchup.Seed != 0 && !NextOf(tx, season->Id, team)) Rosters::Release(tx, team);
    Tell(tx, matchup);
}

void Matchups::Tell(Transaction& tx, const TeamMatchup& matchup) {
    const TeamVsTeamBrackedUpdatedDTO changed{matchup.Id};
    // All players can watch the championship.
    if (matchup.Seed != 0) return tx.PushToAll(CustomEventCode::TeamVsTeamBrackedUpdated, changed);
    // Qualification concerns only the players of the two teams. If neither team has any, nothing
    // is sent.
    auto players = Teams::PlayersOf(tx, matchup.RedId);
    const auto others = Teams::PlayersOf(tx, matchup.BlueId);
    players.insert(players.end(), others.begin(), others.end());
    if (!players.empty()) tx.Push(players, CustomEventCode::TeamVsTeamBrackedUpdated, changed);
}

Record<TeamVsTeamBracketDTO> Matchups::Show(Transaction& tx, const TeamMatchup& matchup) {
    Record<TeamVsTeamBracketDTO> shown(std::make_shared<TeamVsTeamBracketDTO>());
    shown->Id = matchup.Id;
    shown->FightDate = matchup.Date;
    shown->Seed = matchup.Seed;
    shown->IsWaiting = matchup.State == MatchupState::Waiting;
    // While the matchup is waiting, its teams aren't settled, so the client gets none.
    if (!shown->IsWaiting) {
        shown->RedTeam = Teams::ShowBriefly(tx, matchup.RedId);
        shown->BlueTeam = Teams::ShowBriefly(tx, matchup.BlueId);
    }
    // The client learns the length as soon as the fights are computed, but the score and the
    // winner only when the matchup is over, so that viewers don't know the end in advance.
    if (matchup.State >= MatchupState::Fought) shown->BracketDuration = matchup.Duration;
    if (matchup.State != MatchupState::Over) return shown;
    shown->RedScore = matchup.WinsOf(matchup.RedId);
    shown->BlueScore = matchup.WinsOf(matchup.BlueId);
    // After an even matchup the field stays unset instead of holding 0.
    if (matchup.WinnerId != 0) shown->WinnerId = matchup.WinnerId;
    return shown;
}

// Nothing else refers to this object. Creating it at program start is what connects HearOfFight to
// the computed fights of this category.
static const FightListener fights(category, FightState::Computed, HearOfFight);

}
