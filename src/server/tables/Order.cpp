#include "server/tables/Order.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Order) {
    d.Base<PaymentOrder>()
        .Field("Id", &Order::Id)
        .Field("Customer", &Order::Customer)
        .Field("UserId", &Order::UserId)
        .Field("Decided", &Order::Decided);
}

const Table& Order::Rows() {
    static const Table table("orders", Description::Of<Order>(), {"Number", "Customer", "State"});
    return table;
}

}
