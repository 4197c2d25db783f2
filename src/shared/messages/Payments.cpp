#include "shared/messages/Payments.h"

namespace tolvex {

DESCRIBE(PaymentProduct) {
    FIELDS(Id, Currency, PriceText, Price);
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

}
