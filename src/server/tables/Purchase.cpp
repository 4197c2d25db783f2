/*
 * Describes delivered purchases and binds them to a table that is built once, on first use.
 */
#include "server/tables/Purchase.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Purchase) {
    FIELDS(Id, TransactionId, UserId, IapId, Date);
}

const Table& Purchase::Rows() {
    static const Table table("purchases", Description::Of<Purchase>(), {"TransactionId", "UserId"});
    return table;
}

}
