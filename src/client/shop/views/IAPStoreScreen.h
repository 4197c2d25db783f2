#pragma once

#include "base/engine/Template.h"
#include "client/screens/views/VekScreen.h"
#include "client/shop/widgets/IAPStoreElement.h"

#include <vector>

namespace tolvex {

// A screen of the shop. It updates after each purchase. A tap on a product shows its contents first.
class IAPStoreScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;

    DESCRIBED(IAPStoreScreen)

protected:
    // Shows the products. Called on opening and when they may have changed.
    virtual void Populate() = 0;
    virtual void OnElementTapped(const IAPPointer& iap);
    // For products whose contents are obvious.
    void BuyAtOnce(const IAPPointer& iap);

    // Shows each product as an element of the screen's grid.
    void ShowElements(const IAPController::List& products);
    // Puts the elements in the grid into the order of their products.
    void Arrange(const IAPController::List& products);
    // Shows a product in a fixed place; without a product it stays empty.
    void ShowElement(IAPStoreElement& place, const IAPPointer& product, IAPStoreElement::Words words = {});

private:
    void HandlePurchased(const IAPPointer& iap);
    void HandleFailed(const IAPPointer& iap, VekPurchaseFailureReason reason);
    void HandleDay(DateTime) { Populate(); }
    void HandleTap(const IAPPointer& iap);

    bool showsBalance = true; // for prices in credits
    Ref<SceneObject> grid;
    TemplateOf<IAPStoreElement> elementTemplate;
    std::vector<Ref<IAPStoreElement>> storeElements;
};

}
