/*
 * Fills in the product and price of a payment question, and calls its accept function when the
 * player buys.
 */
#include "client/shop/views/PaymentWindow.h"

#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "client/shop/IAPController.h"

namespace tolvex {

DESCRIBE(PaymentWindow, PopupPanel) {
    FIELDS(productName, price);
    HANDLERS(BuyPressed);
}

void PaymentWindow::Refresh() {
    const IAPPointer iap = IAPController::Get().GetIAPById(Subject().iapId);
    // A product unknown to the controller has no name here, but its price still appears.
    productName->SetText(iap ? ui::Markup::Escape(iap->Name()) : "");
    price->SetText(Subject().product.PriceText());
}

void PaymentWindow::BuyPressed() {
    Subject().accept();
    Hide();
}

}
