#include "server/tables/Team.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Team) {
    d.Field("Id", &Team::Id)
        .Field("Name", &Team::Name)
        .Field("Tag", &Team::Tag)
        .Field("Flag", &Team::Flag)
        .Field("BadgeIcon", &Team::BadgeIcon)
        .Field("BadgeColor", &Team::BadgeColor)
        .Field("BadgeBackground", &Team::BadgeBackground);
}

const Table& Team::Rows() {
    static const Table table("teams", Description::Of<Team>(), {"Name", "Tag"});
    return table;
}

}
