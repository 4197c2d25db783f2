#include "shared/messages/Payments.h"

#include "base/core/NumberFormat.h"

namespace tolvex {

DESCRIBE(PaymentProduct) {
    FIELDS(Id, Currency, Price);
}

DESCRIBE(PaymentOrder) {
    FIELDS(Number, ProductId, IapId, State);
}

DESCRIBE(PaymentRequest) {
    FIELDS(ProductId, IapId, Number);
}

DESCRIBE(PaymentAnswer) {
    FIELDS(Refusal, Products, Orders);
}

std::string PaymentProduct::PriceText() const {
    return FormatPrice(Culture::Current(), Price, Currency);
}

}
