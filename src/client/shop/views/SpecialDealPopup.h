#pragma once

#include "client/screens/views/PopupPanel.h"
#include "client/shop/SpecialOffersController.h"

namespace tolvex {

class IAPStoreElement;
class RealtimeTimer;

// One product by itself over the screen from which it came. It goes when it is bought.
class SpecialDealPopup : public PopupOf<OfferData> {
public:
    void Refresh() override;
    void Shown() override;
    void Hidden() override;

    DESCRIBED(SpecialDealPopup)

private:
    void Buy(const IAPPointer& iap);
    void HandlePurchased(const IAPPointer& iap);

    Ref<IAPStoreElement> product;
    Ref<RealtimeTimer> specialDealTimer;
};

}
