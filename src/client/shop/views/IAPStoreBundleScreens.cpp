/*
 * Builds the shop's tabs and keeps them in step with what is on offer. The first Shown sets up the
 * tabs and starts a check that runs each second; later ones only connect the events again. The
 * list shown records each tab's type and end in the order of the screens. When a tab is no longer
 * enabled, the check closes the whole shop and opens it anew instead of removing a single tab.
 */
#include "client/shop/views/IAPStoreBundleScreens.h"

#include "base/engine/Application.h"
#include "base/ui/Area.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/TitleWithCross.h"
#include "client/shop/RedeemComebackController.h"
#include "client/shop/Screens.h"
#include "client/shop/ShopBundlesHelper.h"
#include "client/shop/widgets/StoreCategoryTab.h"
#include "client/startup/GameManager.h"
#include "client/widgets/TabsPanel.h"
#include "texts/Startup.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(IAPStoreBundleScreens, VekBundleScreens) {
    FIELDS(notes, firstPurchaseDisclaimer);
}

namespace {

// These tabs close at their end; the others get new deals.
bool Ends(ShopTabsType tab) {
    using enum ShopTabsType;
    return tab == StarterPack || tab == HolidayPackages || tab == OneTimePurchase;
}

}

void IAPStoreBundleScreens::SetUpTabs() {
    SceneObject* const titlePlace = GetOrCreateTitleWithCross().TitlePlace();
    notes->SetAnchor(ui::Side::Left, {titlePlace});
    notes->SetAnchor(ui::Side::Right, {titlePlace, 1});
    const auto tabs = ShopBundlesHelper::GetTabs();
    std::vector<std::string> titles;
    for (const ShopScreenTabData& tab : tabs)
        titles.push_back(tab.LocalizationString);
    // The tabs must exist before the loop asks for them by ID. Titles and data share one order, so
    // ID i belongs to tabs[i].
    ActivateTabs(titles);
    for (std::size_t i = 0; i < tabs.size(); ++i) {
        // Added before the cast can skip the rest, because DropEndedTabs uses the index of the
        // current screen in this list. A missing entry would shift the ones after it.
        shown.push_back({tabs[i].Type, ShopBundlesHelper::GetTabTimer(tabs[i].Type)});
        auto* const tab = dynamic_cast<StoreCategoryTab*>(Tabs()->GetTabByID(static_cast<int>(i)));
        if (!tab) continue;
        tab->SetupRedDotsListeners(tabs[i].RedDotNotificationsToListenFor);
        if (Ends(tabs[i].Type))
            tab->SetupEventTimer(tabs[i].Type);
        else
            tab->SetupDealTimer(tabs[i].Type);
    }
}

void IAPStoreBundleScreens::ShowCurrentTab() {
    Tabs()->ScrollToSelectedTab();
    const VekScreen* const screen = CurrentScreen();
    if (screen && screen->ScreenType() == Screens::IAPStore_HolidayPackages) ShopBundlesHelper::MarkHolidayAsSeen();
}

void IAPStoreBundleScreens::Shown() {
    VekBundleScreens::Shown();
    OnScreenChanged() += {this, &IAPStoreBundleScreens::ShowCurrentTab};
    // A second setup would add every tab to shown again and start a second repeating check.
    if (!Tabs()->IsInited()) {
        SetUpTabs();
        CallLater({this, &IAPStoreBundleScreens::ShowCurrentTab}, 0.6); // countdowns and red dots make the tabs wider
        CallRepeatedly({this, &IAPStoreBundleScreens::DropEndedTabs}, 1, 1);
    }
    firstPurchaseDisclaimer->SetActive(RedeemComebackController::HasPendingFirstPurchaseOffer());
    IAPController::Get().OnPurchased += {this, &IAPStoreBundleScreens::HandlePurchase};
    Application::Get().OnFocus += {this, &IAPStoreBundleScreens::HandleFocus};
}

void IAPStoreBundleScreens::Hidden() {
    VekBundleScreens::Hidden();
    OnScreenChanged() -= {this, &IAPStoreBundleScreens::ShowCurrentTab};
    IAPController::Get().OnPurchased -= {this, &IAPStoreBundleScreens::HandlePurchase};
    Application::Get().OnFocus -= {this, &IAPStoreBundleScreens::HandleFocus};
}

// Deals may have ended while the player was away.
void IAPStoreBundleScreens::HandleFocus(bool hasFocus) {
    // Only the clock is corrected here; closing tabs is left to the repeating check.
    if (hasFocus) GameManager::Instance().SyncTime();
}

// Opens the shop again without the tabs whose event or offer is over, or whose last product is sold.
void IAPStoreBundleScreens::DropEndedTabs() {
    const auto isOpen = [](const ShownTab& tab) { return ShopBundlesHelper::IsShopTabEnabled(tab.type); };
    // The check waits while the shop is inactive or a popup is open, so it doesn't close the shop
    // beneath a popup. For an empty list all_of is true, so the index below is used only with
    // entries present.
    if (!Object().ActiveInHierarchy() || PopupSystem::Instance().IsShowingPopup() || std::ranges::all_of(shown, isOpen))
        return;
    // Copied before the shop closes, since closing may destroy this object and its list. What
    // follows uses only this copy and a lambda without captures.
    const ShownTab current = shown[static_cast<std::size_t>(CurrentScreenIndex())];
    ScreensManager::Instance().CloseCurrentBundleScreens();
    if (isOpen(current)) return void(ShopBundlesHelper::OpenShopBundleScreens(current.type));
    ShopBundlesHelper::OpenShopBundleScreens();
    // A tab without an end, or one that closed before its end because its last product was sold,
    // gives no message.
    const bool hasRunOut = current.end != DateTime() && ServerDateTime::TimeHasExpired(current.end);
    if (hasRunOut) PopupSystem::Instance().ShowMessagePopup(DeepLink::ShopTabUnavailable);
}

void IAPStoreBundleScreens::HandlePurchase(const IAPPointer& iap) {
    // Only a purchase for real money uses up the offer, and the note then goes at once, without
    // waiting for the next Shown.
    if (!iap->CanGetWithNoCash()) firstPurchaseDisclaimer->SetActive(false);
}

}
