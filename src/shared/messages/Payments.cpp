#include "shared/messages/Payments.h"

namespace tolvex {

DESCRIBE(PaymentProduct) {
    d.Field("Id", &PaymentProduct::Id)
        .Field("Currency", &PaymentProduct::Currency)
        .Field("PriceText", &PaymentProduct::PriceText)
        .Field("Price", &PaymentProduct::Price);
}

DESCRIBE(PaymentOrder) {
    d.Field("Number", &PaymentOrder::Number)
        .Field("ProductId", &PaymentOrder::ProductId)
        .Field("IapId", &PaymentOrder::IapId)
        .Field("State", &PaymentOrder::State);
}

DESCRIBE(PaymentRequest) {
    d.Field("ProductId", &PaymentRequest::ProductId)
        .Field("IapId", &PaymentRequest::IapId)
        .Field("Number", &PaymentRequest::Number);
}

DESCRIBE(PaymentAnswer) {
    d.Field("Refusal", &PaymentAnswer::Refusal)
        .Field("Products", &PaymentAnswer::Products)
        .Field("Orders", &PaymentAnswer::Orders);
}

}
