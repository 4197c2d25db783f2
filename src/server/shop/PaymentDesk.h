#pragma once

#include "server/foundation/PartnerEnd.h"
#include "server/tables/Order.h"

#include <cstdint>
#include <string_view>
#include <vector>

namespace tolvex::server {

class Transaction;

// Stands for the platform's store. It simulates payments and knows nothing about the goods. An order belongs to the
// player who placed it and is reported to every client on their device until one confirms it.
namespace PaymentDesk {

PaymentAnswer Serve(Transaction& tx, const PartnerEnd::Visitor& customer, std::string_view step,
                    const PaymentRequest& request);
// Null if no such order is paid.
const Order* FindPaid(Transaction& tx, std::string_view number);
// The player's orders, from all their devices, that are paid or wait for approval, but aren't delivered yet.
std::vector<const Order*> FindUndelivered(Transaction& tx, std::int64_t manager);

}

}
