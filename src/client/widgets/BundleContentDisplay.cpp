#include "client/widgets/BundleContentDisplay.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(BundleContentDisplay) {
    d.Base<Component>()
        .Field("itemElementTemplate", &BundleContentDisplay::itemElementTemplate)
        .Field("itemsShouldStartVisible", &BundleContentDisplay::itemsShouldStartVisible)
        .Field("popFrequency", &BundleContentDisplay::popFrequency)
        .Field("popBonusFrequency", &BundleContentDisplay::popBonusFrequency);
}

PackageContentListItem& BundleContentDisplay::Add() {
    return *elements.emplace_back(itemElementTemplate.Make(&Object()));
}

void BundleContentDisplay::ShowContent(const std::vector<std::int32_t>& assetIDs,
                                       const CurrencyDataCollection& currencies,
                                       ExtraContentBonusChanceSource bonusChance) {
    popping.Stop();
    for (const auto& element : std::exchange(elements, {}))
        if (element) element->Object().Destroy();
    for (const std::int32_t asset : assetIDs)
        Add().InitAsset(asset, itemsShouldStartVisible);

    // What costs real money otherwise comes last.
    CurrencyDataCollection::List sorted = currencies.AllCurrencies();
    std::ranges::stable_sort(sorted, {}, [](const auto& currency) {
        return currency->CurrencyType == CurrencyType::VipPoints ? 2 : currency->CurrencyType == CurrencyType::Credits;
    });
    const bool hasChance = bonusChance != ExtraContentBonusChanceSource::None;
    for (const auto& currency : sorted)
        if (currency->Count() != 0) Add().InitCurrency(currency, itemsShouldStartVisible || hasChance, hasChance);
}

void BundleContentDisplay::ApplyBonuses(const CurrencyDataCollection& additionalBonusRewards) {
    for (const auto& element : elements) {
        if (!element->OriginalCurrency) continue;
        const auto bonus = additionalBonusRewards.GetCurrencyData(element->OriginalCurrency->CurrencyType);
        if (bonus->Count() != 0) element->OriginalCurrency->AddBonusRewards(bonus->Count());
    }
}

void BundleContentDisplay::Pop(const Delegate<>& whenDone) {
    popping.Stop();
    popping = StartRoutine(PopAll(whenDone));
}

Routine BundleContentDisplay::PopAll(Delegate<> whenDone) {
    if (std::ranges::any_of(elements, [](const auto& element) { return element->HasBonus(); })) co_await Seconds(0.5);
    for (const auto& element : elements) {
        element->Pop();
        co_await Seconds(element->HasBonus() ? popBonusFrequency : popFrequency);
    }
    co_await Seconds(0.5);
    popping = {};
    whenDone();
}

}
