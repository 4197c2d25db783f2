/*
 * Describes a team's boss, including the damage by manager, and binds it to a table built on first
 * use.
 */
#include "server/tables/TeamBoss.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(TeamBoss) {
    FIELDS(Id, TeamId, WeightClass, InstanceId, Stage, Damage, BeatenAt, Rewarded);
}

const Table& TeamBoss::Rows() {
    static const Table table("teamBosses", Description::Of<TeamBoss>(), {"TeamId", "WeightClass"});
    return table;
}

}
