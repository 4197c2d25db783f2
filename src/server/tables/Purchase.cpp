#include "server/tables/Purchase.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Purchase) {
    d.Field("Id", &Purchase::Id)
        .Field("TransactionId", &Purchase::TransactionId)
        .Field("UserId", &Purchase::UserId)
        .Field("IapId", &Purchase::IapId)
        .Field("Date", &Purchase::Date);
}

const Table& Purchase::Rows() {
    static const Table table("purchases", Description::Of<Purchase>(), {"TransactionId", "UserId"});
    return table;
}

}
