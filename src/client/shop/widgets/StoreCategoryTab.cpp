#include "client/shop/widgets/StoreCategoryTab.h"

#include "client/widgets/RealtimeTimer.h"
#include "texts/Shop.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(StoreCategoryTab) {
    d.Base<TabElement>().Field("timer", &StoreCategoryTab::timer);
}

void StoreCategoryTab::SetupEventTimer(DateTime endsIn) {
    Begin(endsIn, Screens_IAPStore::EndsIn);
}

void StoreCategoryTab::SetupDealTimer(DateTime endsIn) {
    Begin(endsIn, Screens_IAPStore_SpecialDeals::DealsResetIn);
}

void StoreCategoryTab::Begin(DateTime endsIn, const std::string& prefix) {
    const bool hasEnd = endsIn != DateTime();
    timer->Object().SetActive(hasEnd);
    if (hasEnd) timer->StartupNewCountdown(endsIn, prefix);
}

}
