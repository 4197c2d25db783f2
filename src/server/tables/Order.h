#pragma once

#include "shared/messages/Payments.h"

namespace tolvex::server {

class Table;

// What somebody has ordered at the payment desk.
struct Order : PaymentOrder {
    std::int64_t Id = 0;
    std::string Customer; // the device on which he pays, whoever plays there later
    std::int64_t UserId = 0;
    std::int32_t Decided = 0; // when somebody else will have said yes to a deferred one, in seconds since 2000

    DESCRIBED(Order)
    static const Table& Rows();
};

}
