#pragma once

#include "server/foundation/PartnerEnd.h"
#include "server/tables/Order.h"

#include <cstdint>
#include <string_view>
#include <vector>

namespace tolvex::server {

class Transaction;

// Stands for the platform's store and simulates its payments. An order belongs to the player who placed it. It is
// listed on the device that ordered until a client there confirms it, and on the player's other devices until the goods
// are delivered.
namespace PaymentDesk {

PaymentAnswer Serve(Transaction& tx, const PartnerEnd::Visitor& customer, std::string_view step,
                    const PaymentRequest& request);
// Null if no such order is paid.
const Order* FindPaid(Transaction& tx, std::string_view number);
// When the player agreed to pay, in seconds since 2000. Approval and delivery may come much later.
std::int32_t TimeOf(const Order& order);
// The player's orders, from all their devices, that are paid or wait for approval, but aren't delivered yet.
std::vector<const Order*> FindUndelivered(Transaction& tx, std::int64_t manager);

}

}
