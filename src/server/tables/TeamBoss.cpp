#include "server/tables/TeamBoss.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(TeamBoss) {
    d.Field("Id", &TeamBoss::Id)
        .Field("TeamId", &TeamBoss::TeamId)
        .Field("WeightClass", &TeamBoss::WeightClass)
        .Field("InstanceId", &TeamBoss::InstanceId)
        .Field("Stage", &TeamBoss::Stage)
        .Field("Damage", &TeamBoss::Damage)
        .Field("BeatenAt", &TeamBoss::BeatenAt)
        .Field("Rewarded", &TeamBoss::Rewarded);
}

const Table& TeamBoss::Rows() {
    static const Table table("teamBosses", Description::Of<TeamBoss>(), {"TeamId", "WeightClass"});
    return table;
}

}
