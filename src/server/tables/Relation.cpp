/*
 * Describes one manager's relation to another and binds it to a table built on first use.
 */
#include "server/tables/Relation.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Relation) {
    FIELDS(Id, UserId, OtherId, Status, Changed);
}

const Table& Relation::Rows() {
    static const Table table("relations", Description::Of<Relation>(), {"UserId", "OtherId", "Status", "Changed"});
    return table;
}

}
