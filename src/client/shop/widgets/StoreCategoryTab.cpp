/*
 * Shows a countdown to the end of a shop tab, and for deals starts again when it runs out.
 */
#include "client/shop/widgets/StoreCategoryTab.h"

#include "client/widgets/RealtimeTimer.h"
#include "texts/Shop.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(StoreCategoryTab, TabElement) {
    FIELDS(timer);
}

void StoreCategoryTab::SetupEventTimer(ShopTabsType tab) {
    Begin(tab, Screens_IAPStore::EndsIn, {});
}

void StoreCategoryTab::SetupDealTimer(ShopTabsType tab) {
    // At zero the tab's end is looked up again, so the countdown moves on to the next one or is
    // hidden.
    Begin(tab, Screens_IAPStore_SpecialDeals::DealsResetIn, {this, [this, tab] { SetupDealTimer(tab); }});
}

void StoreCategoryTab::Begin(ShopTabsType tab, const std::string& prefix, const Delegate<>& ended) {
    const DateTime end = ShopBundlesHelper::GetTabTimer(tab);
    // A default DateTime means that the tab has no known end.
    const bool hasEnd = end != DateTime();
    timer->Object().SetActive(hasEnd);
    if (hasEnd) timer->StartupNewCountdown(end, prefix, {{0, ended}});
}
}
