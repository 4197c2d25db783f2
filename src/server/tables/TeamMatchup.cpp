/*
 * Describes matchups with their fights, which are a field of the matchup and have no table here,
 * and counts a team's wins.
 */
#include "server/tables/TeamMatchup.h"

#include "server/store/Table.h"

#include <algorithm>

namespace tolvex::server {

DESCRIBE(MatchupFight) {
    FIELDS(WeightClass, FightId, RedId, BlueId, RedBefore, BlueBefore, RedAfter, BlueAfter, WinnerId, IsOpen,
           BySubmission);
}
DESCRIBE(TeamMatchup) {
    FIELDS(Id, InstanceId, Stage, Seed, RedId, BlueId, State, Date, Duration, ExcludedClass, WinnerId, RedPoints,
           BluePoints, Fights);
}

std::int32_t TeamMatchup::WinsOf(std::int64_t team) const {
    return static_cast<std::int32_t>(std::ranges::count_if(Fights, [&](const MatchupFight& fight) {
        // `WinnerId` is a fighter, so the team's side decides whose id to compare; any team but
        // red counts as blue. Without the check for 0, a draw could match an absent fighter's id.
        return fight.WinnerId != 0 && fight.WinnerId == (team == RedId ? fight.RedId : fight.BlueId);
    }));
}

const Table& TeamMatchup::Rows() {
    static const Table table(
        "teamMatchups", Description::Of<TeamMatchup>(),
        {"InstanceId", "Stage", "Seed", "RedId", "BlueId", "State", "Date", "RedPoints", "BluePoints"});
    return table;
}

}
