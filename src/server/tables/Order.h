#pragma once

#include "shared/messages/Payments.h"

namespace tolvex::server {

class Table;

// An order at the payment desk.
struct Order : PaymentOrder {
    std::int64_t Id = 0;
    std::string Customer;     // the device that pays, whoever plays on it later
    std::int64_t UserId = 0;  // 0 if the account was deleted before the delivery
    std::int32_t Decided = 0; // when a deferred order will be approved, in seconds since 2000

    DESCRIBED(Order)
    static const Table& Rows();
};

}
