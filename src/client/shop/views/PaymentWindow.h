/*
 * Declares a popup whose PaymentQuestion supplies the product, its price and the function to call
 * when the player agrees.
 */
#pragma once

#include "client/screens/views/PopupPanel.h"
#include "client/shop/StoreController.h"

namespace tolvex {

namespace ui {
class Label;
}

// The store's payment window: buy or cancel.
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
