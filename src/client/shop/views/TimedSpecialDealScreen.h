#pragma once

#include "client/screens/views/IScreenVariant.h"
#include "client/shop/ShopBundlesHelper.h"
#include "client/shop/views/IAPStoreScreen.h"

namespace tolvex {

// The deals of the day, week or month: a large one, a gift and several small ones; or all clothes from the three
// periods.
class TimedSpecialDealScreen : public IAPStoreScreen, public IScreenVariant {
public:
    // Selects from all running deals and keeps their order.
    static IAPController::List DealsFor(ShowingSpecialDealType type, IAPController::List deals);

    std::string ScreenSubtype() const override { return Enumeration::Name(currentlyViewedFrequency); }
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

// A clothing deal of the day, the week or the month.
class ClothingDealElement : public IAPStoreElement {
public:
    DESCRIBED(ClothingDealElement)

protected:
    void InitializeUI() override;

private:
    Ref<ui::Label> kind;
};

}
