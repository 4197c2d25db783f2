#pragma once

#include "base/engine/Template.h"
#include "client/screens/views/VekScreen.h"
#include "client/shop/widgets/IAPStoreElement.h"

#include <vector>

namespace tolvex {

// A screen of the shop. It draws itself anew after each purchase, and a product that is pressed shows what is in it first.
class IAPStoreScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;

    DESCRIBED(IAPStoreScreen)

protected:
    // Its products, when it is shown and whenever they may be others.
    virtual void Populate() = 0;
    virtual void OnElementTapped(const IAPPointer& iap);
    // Where it is plain to see what one gets.
    void BuyAtOnce(const IAPPointer& iap);

    // In the screen's grid, an element each.
    void ShowElements(const IAPController::List& products);
    // In a place of its own; without a product this stays empty.
    void ShowElement(IAPStoreElement& place, const IAPPointer& product, IAPStoreElement::Words words = {});

private:
    void HandlePurchased(const IAPPointer& iap);
    void HandleFailed(const IAPPointer& iap, VekPurchaseFailureReason reason);
    void HandleDay(DateTime) { Populate(); }
    void HandleTap(const IAPPointer& iap);

    Ref<SceneObject> grid;
    TemplateOf<IAPStoreElement> elementTemplate;
    std::vector<Ref<IAPStoreElement>> storeElements;
};

}
