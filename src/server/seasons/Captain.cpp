/*
 * Puts a new player who is to lead a team at the head of an existing one from the newest season.
 * When an account begins, the handler picks a team without real managers, moves the player into
 * it, enters some fighters if the season still runs, and pays for the phases that are already
 * over. Without a season or a free team, nothing happens.
 */
#include "base/core/Seconds.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/player/Deeds.h"
#include "server/player/Teams.h"
#include "server/seasons/Matchups.h"
#include "server/seasons/Rosters.h"
#include "server/seasons/SeasonClock.h"
#include "server/seasons/Standings.h"
#include "server/tables/Manager.h"

namespace tolvex::server {

namespace {

using enum TeamVsTeamFighterStatus;
constexpr std::int32_t longAgo = 60 * day;

// Prefers a team that reached the final of this season but didn't win it.
std::int64_t FindTeam(Transaction& tx, const EventInstance& season) {
    // Teams with a real manager are left out. Those that take part come first, then those with a
    // place, since Place = 0 sorts last. Distance from second place follows: 2 gives 0, 1 and 3
    // give 1, and 4 gives 2. The score breaks ties.
    auto found = tx.GetDatabase().Query("SELECT TeamId FROM seasonTeams WHERE InstanceId = ? AND TeamId NOT IN"
                                        " (SELECT TeamId FROM managers WHERE NOT IsMadeUp)"
                                        " ORDER BY TakesPart DESC, Place = 0, abs(Place - 2), Score DESC LIMIT 1",
                                        season.Id);
    return found.Next() ? found.Number(0) : 0;
}

void Lead(Player& player, std::int64_t team) {
    // Present leaders step down before the player is placed in the team.
    for (const TeamMember* member : Teams::MembersOf(player.Tx, team))
        if (member->Level == TeamMembershipLevel::Leader)
            player.Tx.Change<TeamMember>(member->Id)->Level = TeamMembershipLevel::Veteran;
    player.Profile().TeamId = team;
    Teams::Place(player.Tx, team, player.Id(), player.Tx.Now() - longAgo, 0);
}

// Adds some of the player's fighters to the roster and chooses one for the next matchup.
void Enter(Player& player, const SeasonClock& clock, std::int64_t team) {
    constexpr int several = 4;
    Transaction& tx = player.Tx;
    const std::int32_t stage = clock.StageAt(tx.Now());
    const bool isOpen = clock.PhaseAt(tx.Now()) == TeamVsTeamPhase::Registration;
    if (Rosters::Of(tx, team).empty()) Rosters::Visit(tx, team, clock, stage, 1);
    int entered = 0;
    for (const Fighter* fighter : Roster::All(player)) {
        if (entered == several) return;
        std::vector<const SeasonFighter*> mates;
        // The roster is read again for each fighter, because earlier rounds have added and perhaps
        // dropped rows.
        for (const SeasonFighter* row : Rosters::Of(tx, team))
            if (row->WeightClass == fighter->WeightClass) mates.push_back(row);
        const bool isNext = entered == 0 && Matchups::MayChoose(tx, clock, team);
        // After registration, a new fighter takes the place of the last one in a weight class that
        // has three or more: 3 - 1 + 1 stays 3. During registration nobody is dropped.
        if (mates.size() > 2 && !isOpen) Rosters::Drop(tx, mates.back()->FighterId);
        const SeasonFighter& row = tx.Add(SeasonFighter{.FighterId = fighter->Id,
                                                        .TeamId = team,
                                                        .UserId = player.Id(),
                                                        .WeightClass = fighter->WeightClass,
                                                        .Changed = tx.Now()});
        // The row must be added first, since both changes find it by its Id. With registration
        // closed, the fighter is accepted at once, before being assigned.
        if (!isOpen) Rosters::Change(tx, *tx.Change<SeasonFighter>(row.Id), Accepted);
        if (isNext) Rosters::Assign(tx, *tx.Change<SeasonFighter>(row.Id));
        ++entered;
    }
}

}

static const Adds<AccountBegun> captain([](Player& player, AccountBegun& begun) {
    const EventInstance* season = begun.LeadsTeam ? Standings::NewestSeason(player.Tx) : nullptr;
    const std::int64_t team = season ? FindTeam(player.Tx, *season) : 0;
    if (team == 0) return;
    Lead(player, team);
    Deeds::Report(player, QuestAction::JoinOrCreateTeam);
    // A team was found, so the season can't be null here.
    const SeasonClock clock(*season);
    const std::int32_t now = player.Tx.Now();
    if (now < season->Ends) Enter(player, clock, team);
    // The start of the championship means that the qualification is over and can be paid. A player
    // who begins during the championship gets both an entry and this pay; after the season, there
    // is only pay.
    if (now >= clock.StartOf(TeamVsTeamPhase::Championship))
        Standings::Pay(player.Tx, *season, player.Id(), TeamVsTeamPhase::Qualification);
    if (now >= season->Ends) Standings::Pay(player.Tx, *season, player.Id(), TeamVsTeamPhase::Championship);
});

}
