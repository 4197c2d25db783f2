#pragma once

#include "client/screens/views/PopupPanel.h"
#include "client/shop/StoreController.h"

namespace tolvex {

namespace ui {
class Label;
}

// The store's own window: buy it, or leave it.
class PaymentWindow : public PopupOf<PaymentQuestion> {
public:
    void Refresh() override;
    void BuyPressed();

    DESCRIBED(PaymentWindow)

private:
    Ref<ui::Label> productName;
    Ref<ui::Label> price;
};

}
