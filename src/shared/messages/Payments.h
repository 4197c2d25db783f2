#pragma once

#include "base/core/Decimal.h"
#include "base/core/Describe.h"
#include "base/core/Enumeration.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex {

// What the payment desk and those who buy there tell each other, as JSON.

// An open order waits for the customer's word, a deferred one for somebody else's.
ENUMERATION(PaymentState, std::int32_t, Open = 0, Deferred = 1, Paid = 2, Confirmed = 3, Cancelled = 4, Declined = 5);

ENUMERATION(PaymentRefusal, std::int32_t, None = 0, NotOnSale = 1, AlreadyOrdered = 2, UnknownOrder = 3);

struct PaymentProduct {
    std::string Id;
    std::string Currency;
    std::string PriceText;
    Decimal Price;

    DESCRIBED(PaymentProduct)
};

struct PaymentOrder {
    std::string Number; // nobody can guess it
    std::string ProductId;
    std::int32_t IapId = 0; // what the game sells under that product
    PaymentState State{};

    DESCRIBED(PaymentOrder)
};

// POST Partners/PaymentDesk/<step>: Products, Orders, Order, Pay, Cancel or Confirm.
struct PaymentRequest {
    std::string ProductId; // to order one
    std::int32_t IapId = 0;
    std::string Number; // of the order that the step is about

    DESCRIBED(PaymentRequest)
};

struct PaymentAnswer {
    PaymentRefusal Refusal{};
    std::vector<PaymentProduct> Products;
    std::vector<PaymentOrder> Orders;

    DESCRIBED(PaymentAnswer)
};

}
