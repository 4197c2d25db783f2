#pragma once

#include "client/shop/ShopBundlesHelper.h"
#include "client/shop/views/IAPStoreScreen.h"

namespace tolvex {

class RealtimeTimer;

// What is on sale for a day, a week or a month: one great offer, a gift and the small ones; or else the clothes of all three.
class TimedSpecialDealScreen : public IAPStoreScreen {
public:
    // Of all that is on sale, in their order.
    static IAPController::List DealsFor(ShowingSpecialDealType type, IAPController::List deals);

    void Frame() override;

    DESCRIBED(TimedSpecialDealScreen)

protected:
    void Populate() override;

private:
    ShowingSpecialDealType currentlyViewedFrequency{};
    Ref<IAPStoreElement> great;
    Ref<IAPStoreElement> gift;
    Ref<SceneObject> noContentLabel;
    std::optional<DateTime> nextDeals;
};

// Something to wear. It tells for how long it is there, for each of them has a time of its own.
class ClothingDealElement : public IAPStoreElement {
public:
    DESCRIBED(ClothingDealElement)

protected:
    void InitializeUI() override;

private:
    Ref<ui::Label> kind;
    Ref<RealtimeTimer> timeLeft;
};

}
