/*
 * Describes a team's season results and the fighters offered for a season. The two have separate
 * tables, each built on the first call of its `Rows()` and linked only by ids such as `TeamId`.
 */
#include "server/tables/SeasonTeam.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(SeasonTeam) {
    FIELDS(Id, InstanceId, TeamId, Score, TakesPart, Place, Division, Position);
}
DESCRIBE(SeasonFighter) {
    FIELDS(Id, FighterId, TeamId, UserId, WeightClass, Status, Health, Rests, Changed);
}

const Table& SeasonTeam::Rows() {
    static const Table table("seasonTeams", Description::Of<SeasonTeam>(),
                             {"InstanceId", "TeamId", "Score", "TakesPart", "Place"});
    return table;
}

const Table& SeasonFighter::Rows() {
    static const Table table("seasonFighters", Description::Of<SeasonFighter>(),
                             {"FighterId", "TeamId", "UserId", "WeightClass", "Status", "Health", "Rests", "Changed"});
    return table;
}

}
