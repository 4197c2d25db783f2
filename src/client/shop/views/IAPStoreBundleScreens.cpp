#include "client/shop/views/IAPStoreBundleScreens.h"

#include "base/engine/Application.h"
#include "base/ui/ScrollView.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/ScreensManager.h"
#include "client/shop/RedeemComebackController.h"
#include "client/shop/Screens.h"
#include "client/shop/ShopBundlesHelper.h"
#include "client/shop/widgets/StoreCategoryTab.h"
#include "client/startup/GameManager.h"
#include "client/widgets/TabsPanel.h"

namespace tolvex {

DESCRIBE(IAPStoreBundleScreens) {
    d.Base<VekBundleScreens>()
        .Field("bar", &IAPStoreBundleScreens::bar)
        .Field("firstPurchaseDisclaimer", &IAPStoreBundleScreens::firstPurchaseDisclaimer);
}

namespace {

// These tabs close at their end; the others get new deals.
bool Ends(ShopTabsType tab) {
    using enum ShopTabsType;
    return tab == StarterPack || tab == HolidayPackages || tab == OneTimePurchase;
}

}

void IAPStoreBundleScreens::SetUpTabs() {
    const auto tabs = ShopBundlesHelper::GetTabs();
    std::vector<std::string> titles;
    for (const ShopScreenTabData& tab : tabs)
        titles.push_back(tab.LocalizationString);
    ActivateTabs(titles);
    for (std::size_t i = 0; i < tabs.size(); ++i) {
        auto* const tab = dynamic_cast<StoreCategoryTab*>(Tabs()->GetTabByID(static_cast<int>(i)));
        if (!tab) continue;
        tab->SetupRedDotsListeners(tabs[i].RedDotNotificationsToListenFor);
        if (Ends(tabs[i].Type))
            tab->SetupEventTimer(tabs[i].Type);
        else
            tab->SetupDealTimer(tabs[i].Type);
    }
}

// Not all tabs fit on the screen.
void IAPStoreBundleScreens::ShowCurrentTab() {
    if (const TabElement* const tab = Tabs()->GetTabByID(CurrentScreenIndex()))
        bar->ScrollTo(*tab->GetComponent<ui::Area>());
    const VekScreen* const screen = CurrentScreen();
    if (screen && screen->ScreenType() == Screens::IAPStore_HolidayPackages) ShopBundlesHelper::MarkHolidayAsSeen();
}

void IAPStoreBundleScreens::Shown() {
    VekBundleScreens::Shown();
    OnScreenChanged() += {this, &IAPStoreBundleScreens::ShowCurrentTab};
    if (!Tabs()->IsInited()) {
        SetUpTabs();
        CallLater({this, &IAPStoreBundleScreens::ShowCurrentTab}, 0.1); // countdowns make the tabs wider
    }
    firstPurchaseDisclaimer->SetActive(RedeemComebackController::HasPendingFirstPurchaseOffer());
    UserController::UserEconomy().SubscribeToCurrencyNotifier(CurrencyType::Keys,
                                                              {this, &IAPStoreBundleScreens::HandleKeys});
    IAPController::Get().OnPurchased += {this, &IAPStoreBundleScreens::HandlePurchase};
    Application::Get().OnFocus += {this, &IAPStoreBundleScreens::HandleFocus};
}

void IAPStoreBundleScreens::Hidden() {
    VekBundleScreens::Hidden();
    OnScreenChanged() -= {this, &IAPStoreBundleScreens::ShowCurrentTab};
    if (UserController::HasUserData())
        UserController::UserEconomy().UnsubscribeToCurrencyNotifier(CurrencyType::Keys,
                                                                    {this, &IAPStoreBundleScreens::HandleKeys});
    IAPController::Get().OnPurchased -= {this, &IAPStoreBundleScreens::HandlePurchase};
    Application::Get().OnFocus -= {this, &IAPStoreBundleScreens::HandleFocus};
}

// Deals may have ended while the player was away.
void IAPStoreBundleScreens::HandleFocus(bool hasFocus) {
    if (hasFocus) GameManager::Instance().SyncTime();
}

// Keys open the vault's chest, and the tab disappears when the vault is empty.
void IAPStoreBundleScreens::HandleKeys(std::int64_t) {
    ShopBundlesHelper::RefreshNotificationsForIAPs();
    if (!HoldsScreen(Screens::Shop_OneTimePurchaseScreen) ||
        ShopBundlesHelper::IsShopTabEnabled(ShopTabsType::OneTimePurchase))
        return;
    ScreensManager::Instance().CloseCurrentBundleScreens();
    ShopBundlesHelper::OpenShopBundleScreens();
}

void IAPStoreBundleScreens::HandlePurchase(const IAPPointer& iap) {
    if (!iap->CanGetWithNoCash()) firstPurchaseDisclaimer->SetActive(false);
}

}
