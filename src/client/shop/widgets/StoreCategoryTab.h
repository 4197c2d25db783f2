#pragma once

#include "client/shop/ShopBundlesHelper.h"
#include "client/widgets/TabElement.h"

namespace tolvex {

class RealtimeTimer;

// A tab of the shop. If the end is known, a countdown below the title shows when its products change.
class StoreCategoryTab : public TabElement {
public:
    void SetupEventTimer(ShopTabsType tab); // countdown to the tab's end
    void SetupDealTimer(ShopTabsType tab);  // repeating countdown to the next deals

    DESCRIBED(StoreCategoryTab)

private:
    void Begin(ShopTabsType tab, const std::string& prefix, const Delegate<>& ended);

    Ref<RealtimeTimer> timer;
};

}
