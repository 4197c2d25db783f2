#include "server/Adds.h"
#include "server/operations/Roster.h"
#include "server/operations/Teams.h"
#include "server/seasons/Matchups.h"
#include "server/seasons/Rosters.h"
#include "server/seasons/SeasonClock.h"
#include "server/seasons/Standings.h"
#include "server/tables/Manager.h"

namespace tolvex::server {

namespace {

using enum TeamVsTeamFighterStatus;
constexpr std::int32_t longAgo = 60 * 86400;

// Prefers a team that reached the final of this season but didn't win it.
std::int64_t FindTeam(Transaction& work, const EventInstance& season) {
    auto found = work.Rows().Query("SELECT TeamId FROM seasonTeams WHERE InstanceId = ? AND TeamId NOT IN"
                                   " (SELECT TeamId FROM managers WHERE NOT IsMadeUp)"
                                   " ORDER BY TakesPart DESC, Place = 0, abs(Place - 2), Score DESC LIMIT 1",
                                   season.Id);
    return found.Next() ? found.Number(0) : 0;
}

void Lead(Player& player, std::int64_t team) {
    for (const TeamMember* member : Teams::MembersOf(player.Work, team))
        if (member->Level == TeamMembershipLevel::Leader)
            player.Work.Change<TeamMember>(member->Id)->Level = TeamMembershipLevel::Veteran;
    player.Profile().TeamId = team;
    Teams::Place(player.Work, team, player.Id(), player.Work.Now() - longAgo, 0);
}

// Adds some of the player's fighters to the roster and chooses one for the next matchup.
void Enter(Player& player, const SeasonClock& clock, std::int64_t team) {
    constexpr int several = 4;
    Transaction& work = player.Work;
    const std::int32_t stage = clock.StageAt(work.Now());
    const bool isOpen = clock.PhaseAt(work.Now()) == TeamVsTeamPhase::Registration;
    if (Rosters::Of(work, team).empty()) Rosters::Visit(work, team, clock, stage, 1);
    int entered = 0;
    for (const Fighter* fighter : Roster::All(player)) {
        if (entered == several) return;
        std::vector<const SeasonFighter*> mates;
        for (const SeasonFighter* row : Rosters::Of(work, team))
            if (row->WeightClass == fighter->WeightClass) mates.push_back(row);
        const bool isNext = entered == 0 && Matchups::MayChoose(work, clock, team);
        if (mates.size() > 2 && !isOpen) Rosters::Drop(work, mates.back()->FighterId);
        const SeasonFighter& row = work.Add(SeasonFighter{.FighterId = fighter->Id,
                                                          .TeamId = team,
                                                          .UserId = player.Id(),
                                                          .WeightClass = fighter->WeightClass,
                                                          .Changed = work.Now()});
        if (!isOpen) Rosters::Change(work, *work.Change<SeasonFighter>(row.Id), Accepted);
        if (isNext) Rosters::Assign(work, *work.Change<SeasonFighter>(row.Id));
        ++entered;
    }
}

}

static const Adds<AccountBegun> captain([](Player& player, AccountBegun& begun) {
    const EventInstance* season = begun.LeadsTeam ? Standings::NewestSeason(player.Work) : nullptr;
    const std::int64_t team = season ? FindTeam(player.Work, *season) : 0;
    if (team == 0) return;
    Lead(player, team);
    const SeasonClock clock(*season);
    const std::int32_t now = player.Work.Now();
    if (now < season->Ends) Enter(player, clock, team);
    if (now >= clock.StartOf(TeamVsTeamPhase::Championship)) Standings::PayDivision(player.Work, *season, player.Id());
    if (now >= season->Ends) Standings::PayChampionship(player.Work, *season, player.Id());
});

}
