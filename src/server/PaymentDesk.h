#pragma once

#include "server/partners/PartnerEnd.h"
#include "server/tables/Order.h"

#include <string_view>

namespace tolvex::server {

class Transaction;

// Stands for the platform's store. It simulates payments and knows nothing about the goods. An order belongs to the
// player who placed it and is reported to every client on their device until one confirms it.
namespace PaymentDesk {

PaymentAnswer Serve(Transaction& tx, const PartnerEnd::Visitor& customer, std::string_view step,
                    const PaymentRequest& request);
// Null if no such order is paid.
const Order* FindPaid(Transaction& tx, std::string_view number);

}

}
