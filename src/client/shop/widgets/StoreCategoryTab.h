#pragma once

#include "client/shop/ShopBundlesHelper.h"
#include "client/widgets/TabElement.h"

namespace tolvex {

class RealtimeTimer;

// A tab of the shop. Below its title runs the time until something else lies behind it, where that is known.
class StoreCategoryTab : public TabElement {
public:
    void SetupEventTimer(ShopTabsType tab); // to its end
    void SetupDealTimer(ShopTabsType tab);  // to other deals, again and again

    DESCRIBED(StoreCategoryTab)

private:
    void Begin(ShopTabsType tab, const std::string& prefix, const Delegate<>& ended);

    Ref<RealtimeTimer> timer;
};

}
