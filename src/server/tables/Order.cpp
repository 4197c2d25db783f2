/*
 * Adds the server's own members to the description of a payment order and binds it to the orders
 * table.
 */
#include "server/tables/Order.h"

#include "server/store/Table.h"

namespace tolvex::server {

DESCRIBE(Order, PaymentOrder) {
    FIELDS(Id, Customer, UserId, Decided);
}

const Table& Order::Rows() {
    static const Table table("orders", Description::Of<Order>(), {"Number", "Customer", "State"});
    return table;
}

}
