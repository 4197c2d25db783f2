#include "client/widgets/StoreCategoryTab.h"

#include "client/widgets/RealtimeTimer.h"
#include "texts/Shop.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(StoreCategoryTab) {
    d.Base<TabElement>().OptionalField("timer", &StoreCategoryTab::timer);
}

void StoreCategoryTab::SetupEventTimer(DateTime endsIn) {
    Count(endsIn, Screens_IAPStore::EndsIn);
}

void StoreCategoryTab::SetupDealTimer(DateTime endsIn) {
    Count(endsIn, Screens_IAPStore_SpecialDeals::DealsResetIn);
}

void StoreCategoryTab::Count(DateTime until, const std::string& prefix) {
    if (!timer) return;
    const bool ends = until != DateTime();
    timer->Object().SetActive(ends);
    if (ends) timer->StartupNewCountdown(until, prefix);
}

}
