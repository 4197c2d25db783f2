/*
 * Shows the special deals of one type and loads them again when their period ends. DealsFor
 * filters and sorts the running deals, and Populate spreads the result over the gift, the great
 * deal and the remaining elements. TakeFirst removes each deal that it hands out, so the later
 * places cannot show it again. Frame calls Populate once the time stored by the previous Populate
 * has passed.
 */
#include "client/shop/views/TimedSpecialDealScreen.h"

#include "base/ui/Label.h"
#include "texts/Shop.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TimedSpecialDealScreen, IAPStoreScreen) {
    FIELDS(currentlyViewedFrequency);
    OPTIONAL_FIELDS(great, gift);
    FIELDS(noContentLabel);
}

DESCRIBE(ClothingDealElement, IAPStoreElement) {
    FIELDS(kind);
}

namespace {

constexpr double SecondsToChange = 10; // after the end of the old deals

// Removes the first matching deal from the list and returns it.
template<class F>
IAPPointer TakeFirst(IAPController::List& deals, F isWanted) {
    const auto found = std::ranges::find_if(deals, isWanted);
    if (found == deals.end()) return nullptr;
    // Copied before the erase, which makes the iterator invalid.
    IAPPointer taken = *found;
    deals.erase(found);
    return taken;
}

IAPController::List OneOfEachTime(IAPController::List deals) {
    IAPController::List chosen;
    // The result follows this order of periods, with at most one deal from each. A period without
    // a deal is skipped.
    for (const auto time : {IapDisplayLocation::Daily, IapDisplayLocation::Weekly, IapDisplayLocation::Monthly})
        if (const IAPPointer deal =
                TakeFirst(deals, [&](const IAPPointer& d) { return d->Row().DisplayLocation == time; }))
            chosen.push_back(deal);
    return chosen;
}

}

IAPController::List TimedSpecialDealScreen::DealsFor(ShowingSpecialDealType type, IAPController::List deals) {
    const bool isForClothes = type == ShowingSpecialDealType::Clothing;
    const auto place = ShopBundlesHelper::GetDisplayLocationFromDealType(type);
    // For the clothing type, keeps deals with assets whatever their period; for the other types,
    // keeps deals without assets, and only from the matching place.
    std::erase_if(deals, [&](const IAPPointer& deal) {
        return deal->ContainsAssetsOnPurchase() != isForClothes ||
               (!isForClothes && deal->Row().DisplayLocation != place);
    });
    if (isForClothes) deals = OneOfEachTime(std::move(deals));
    // For clothes, gifts go to the end; otherwise sold-out deals do.
    std::ranges::stable_sort(deals, {}, [&](const IAPPointer& deal) {
        return std::pair(isForClothes ? deal->IsFree() : !deal->AnyPurchasesRemaining(), deal->Row().SortOrder);
    });
    return deals;
}

void TimedSpecialDealScreen::Populate() {
    IAPController::List deals =
        DealsFor(currentlyViewedFrequency, IAPController::Get().GetAvailableToShowIAPs(IapType::SpecialDeal));
    // Checked before the gift and the great deal are taken out, or a page with only those two
    // would count as empty.
    noContentLabel->SetActive(deals.empty());
    if (gift) ShowElement(*gift, TakeFirst(deals, [](const IAPPointer& deal) { return deal->IsFree(); }));
    if (great) {
        // Availability comes before price: an available deal for 5 dollars beats a sold-out one
        // for 50. At equal keys the first in the list wins.
        const auto dearest = std::ranges::max_element(deals, {}, [](const IAPPointer& deal) {
            return std::pair(deal->AnyPurchasesRemaining(), deal->Row().ReferencePriceUSD.ToDouble());
        });
        const IAPPointer best = dearest == deals.end() ? nullptr : *dearest;
        ShowElement(*great, TakeFirst(deals, [&](const IAPPointer& deal) { return deal == best; }));
    }
    ShowElements(deals);
    nextDeals = ShopBundlesHelper::TimerReset(currentlyViewedFrequency) + TimeSpan::FromSeconds(SecondsToChange);
}

void TimedSpecialDealScreen::Frame() {
    // Until the first Populate there is no stored time, and nothing happens here.
    if (nextDeals && ServerDateTime::TimeHasExpired(*nextDeals)) Populate();
}

void ClothingDealElement::InitializeUI() {
    IAPStoreElement::InitializeUI();
    using namespace Screens_IAPStore_SpecialDeals;
    const IapGRSI& deal = IapData()->Row();
    // A display location other than monthly or weekly gets the daily text.
    kind->SetText(deal.DisplayLocation == IapDisplayLocation::Monthly  ? MonthlyDeal
                  : deal.DisplayLocation == IapDisplayLocation::Weekly ? WeeklyDeal
                                                                       : DailyDeal);
}

}
