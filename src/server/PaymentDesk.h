#pragma once

#include "server/partners/PartnerEnd.h"
#include "server/tables/Order.h"

#include <string_view>

namespace tolvex::server {

class Transaction;

// Stands for the store of a platform. It takes the money (none, in truth) and vouches for it, but knows nothing of goods.
// An order belongs to the player who placed it, and is told to every game on his device until one of them confirms it.
namespace PaymentDesk {

PaymentAnswer Serve(Transaction& work, const PartnerEnd::Visitor& customer, std::string_view step,
                    const PaymentRequest& request);
// Null when nobody has paid for such an order.
const Order* FindPaid(Transaction& work, std::string_view number);

}

}
