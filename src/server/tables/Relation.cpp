#include "server/tables/Relation.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Relation) {
    d.Field("Id", &Relation::Id)
        .Field("UserId", &Relation::UserId)
        .Field("OtherId", &Relation::OtherId)
        .Field("Status", &Relation::Status)
        .Field("Changed", &Relation::Changed);
}

const Table& Relation::Rows() {
    static const Table table("relations", Description::Of<Relation>(), {"UserId", "OtherId", "Status", "Changed"});
    return table;
}

}
