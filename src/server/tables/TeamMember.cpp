/*
 * Describes the link between a team and a manager, and binds it to a table built on first use.
 */
#include "server/tables/TeamMember.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(TeamMember) {
    FIELDS(Id, TeamId, UserId, Level, Since);
}

const Table& TeamMember::Rows() {
    static const Table table("teamMembers", Description::Of<TeamMember>(), {"TeamId", "UserId", "Level", "Since"});
    return table;
}

}
