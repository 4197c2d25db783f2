#pragma once

#include "base/core/Decimal.h"
#include "base/core/Describe.h"
#include "base/core/Enumeration.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex {

// The JSON messages between the payment desk and its customers.

// An open order waits for the customer's confirmation, a deferred one for another person's approval.
ENUMERATION(PaymentState, std::int32_t, Open = 0, Deferred = 1, Paid = 2, Confirmed = 3, Cancelled = 4, Declined = 5);

ENUMERATION(PaymentRefusal, std::int32_t, None = 0, NotOnSale = 1, AlreadyOrdered = 2, UnknownOrder = 3);

struct PaymentProduct {
    std::string Id;
    std::string Currency;
    Decimal Price;

    std::string PriceText() const; // in the player's language

    DESCRIBED(PaymentProduct)
};

struct PaymentOrder {
    std::string Number; // a random id that can't be guessed
    std::string ProductId;
    std::int32_t IapId = 0; // the game's product for this store product
    PaymentState State{};

    DESCRIBED(PaymentOrder)
};

// POST Partners/PaymentDesk/<step>: Products, Orders, Order, Pay, Cancel or Confirm.
struct PaymentRequest {
    std::string ProductId; // the product to order
    std::int32_t IapId = 0;
    std::string Number; // the order of this step

    DESCRIBED(PaymentRequest)
};

struct PaymentAnswer {
    PaymentRefusal Refusal{};
    std::vector<PaymentProduct> Products;
    std::vector<PaymentOrder> Orders;

    DESCRIBED(PaymentAnswer)
};

}
