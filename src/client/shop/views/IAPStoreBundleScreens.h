#pragma once

#include "client/screens/views/VekBundleScreens.h"
#include "client/shop/IAPController.h"
#include "client/shop/ShopBundlesHelper.h"

namespace tolvex {

namespace ui {
class Area;
}

// The shop: a row of tabs, and screens that the player can swipe through.
class IAPStoreBundleScreens : public VekBundleScreens {
public:
    void Shown() override;
    void Hidden() override;

    DESCRIBED(IAPStoreBundleScreens)

private:
    struct ShownTab {
        ShopTabsType type;
        DateTime end; // none if it has the default value
    };

    void HandlePurchase(const IAPPointer& iap);
    void HandleFocus(bool hasFocus);
    void SetUpTabs();
    void DropEndedTabs();
    void ShowCurrentTab();

    Ref<ui::Area> notes;
    Ref<SceneObject> firstPurchaseDisclaimer; // announces a bonus for the first purchase
    std::vector<ShownTab> shown;
};

}
