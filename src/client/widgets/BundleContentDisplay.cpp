#include "client/widgets/BundleContentDisplay.h"

#include "base/ui/Row.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/player/UserController.h"
#include "client/player/UserCustomizationAssets.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(BundleContentDisplay, Component) {
    FIELDS(itemElementTemplate, line, maxPerLine, itemsShouldStartVisible, popFrequency, popBonusFrequency);
}

PackageContentListItem& BundleContentDisplay::Add(SceneObject& inLine) {
    return *elements.emplace_back(itemElementTemplate.Make(&inLine));
}

void BundleContentDisplay::ShowContent(const std::vector<std::int32_t>& assetIDs,
                                       const CurrencyDataCollection& currencies) {
    popping.Stop();
    elements.clear();
    for (const auto& old : std::exchange(lines, {}))
        if (old) old->Object().Destroy();

    // Premium currencies come last.
    CurrencyDataCollection::List sorted = currencies.AllCurrencies();
    std::erase_if(sorted, [](const auto& currency) { return currency->Count() == 0; });
    std::ranges::stable_sort(sorted, {}, [](const auto& currency) {
        return currency->CurrencyType == CurrencyType::VipPoints ? 2 : currency->CurrencyType == CurrencyType::Credits;
    });

    const std::size_t count = assetIDs.size() + sorted.size();
    const std::size_t lineCount =
        (count + static_cast<std::size_t>(maxPerLine) - 1) / static_cast<std::size_t>(maxPerLine);
    for (std::size_t i = 0; i < count; ++i) {
        if (lines.size() * count <= i * lineCount) lines.emplace_back(line.Make(&Object()));
        PackageContentListItem& item = Add(lines.back()->Object());
        if (i < assetIDs.size())
            item.InitAsset(assetIDs[i], itemsShouldStartVisible);
        else
            item.InitCurrency(sorted[i - assetIDs.size()], itemsShouldStartVisible);
    }
}

void BundleContentDisplay::ShowReward(std::vector<std::int32_t> clothes, ItemIdCounts items) {
    ReplaceOwned(clothes, items);
    ShowContent(clothes, CurrencyDataCollection::Create(items));
}

void BundleContentDisplay::ReplaceOwned(std::vector<std::int32_t>& clothes, ItemIdCounts& items) {
    std::erase_if(clothes, [&](std::int32_t piece) {
        const AssetEntryPointer entry = AssetsDatabase::GetAssetEntry(piece);
        if (!entry || !UserController::UserCustomizationAssets().IsUnlocked(piece)) return false;
        ItemIdCountArrayExt::AddTo(items, entry->TotalPrice());
        return true;
    });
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

void BundleContentDisplay::Dissolve(const Delegate<>& whenDone) {
    popping.Stop();
    popping = StartRoutine(DissolveAll(whenDone));
}

Routine BundleContentDisplay::DissolveAll(Delegate<> whenDone) {
    for (const auto& element : elements) {
        element->Dissolve();
        co_await Seconds(popFrequency);
    }
    co_await Seconds(0.3);
    whenDone();
}

}
