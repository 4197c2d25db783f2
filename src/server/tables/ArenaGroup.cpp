#include "server/tables/ArenaGroup.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(ArenaGroup) {
    d.Field("Id", &ArenaGroup::Id)
        .Field("Season", &ArenaGroup::Season)
        .Field("Division", &ArenaGroup::Division)
        .Field("WeightClass", &ArenaGroup::WeightClass)
        .Field("FirstFight", &ArenaGroup::FirstFight)
        .Field("Pause", &ArenaGroup::Pause)
        .Field("Round", &ArenaGroup::Round);
}
DESCRIBE(ArenaMember) {
    d.Field("Id", &ArenaMember::Id)
        .Field("GroupId", &ArenaMember::GroupId)
        .Field("FighterId", &ArenaMember::FighterId)
        .Field("UserId", &ArenaMember::UserId)
        .Field("Place", &ArenaMember::Place)
        .Field("Points", &ArenaMember::Points);
}

const Table& ArenaGroup::Rows() {
    static const Table table("arenaGroups", Description::Of<ArenaGroup>(),
                             {"Season", "Division", "WeightClass", "FirstFight"});
    return table;
}

const Table& ArenaMember::Rows() {
    static const Table table("arenaMembers", Description::Of<ArenaMember>(), {"GroupId", "FighterId", "UserId"});
    return table;
}

}
