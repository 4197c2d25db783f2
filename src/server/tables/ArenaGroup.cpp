/*
 * Describes arena groups and their members and maps both to tables; Pause, Round, Place and Points
 * stay in Rest, so SQL conditions can't use them as columns.
 */
#include "server/tables/ArenaGroup.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(ArenaGroup) {
    FIELDS(Id, Season, Division, WeightClass, FirstFight, Pause, Round);
}
DESCRIBE(ArenaMember) {
    FIELDS(Id, GroupId, FighterId, UserId, Place, Points);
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
