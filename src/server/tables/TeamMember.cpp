#include "server/tables/TeamMember.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(TeamMember) {
    d.Field("Id", &TeamMember::Id)
        .Field("TeamId", &TeamMember::TeamId)
        .Field("UserId", &TeamMember::UserId)
        .Field("Level", &TeamMember::Level)
        .Field("Since", &TeamMember::Since);
}

const Table& TeamMember::Rows() {
    static const Table table("teamMembers", Description::Of<TeamMember>(), {"TeamId", "UserId", "Level", "Since"});
    return table;
}

}
