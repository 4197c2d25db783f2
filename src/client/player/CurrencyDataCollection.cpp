/*
 * Gathers amounts of currencies so that each type has one entry, in the order in which the types
 * first appear. The Create functions feed everything through Add(), which merges duplicates; an
 * entry that got into the list another way could break this. Entries are shared pointers, so
 * changes to them are seen by everyone who holds them.
 */
#include "client/player/CurrencyDataCollection.h"

#include "client/player/RewardUIHelper.h"
#include "shared/messages/Items.h"

#include <algorithm>

namespace tolvex {

CurrencyDataCollection CurrencyDataCollection::Create(std::span<const ItemIdCount> items) {
    auto collection = Empty();
    for (const ItemIdCount& item : items)
        collection.Add(std::make_shared<CurrencyData>(item));
    return collection;
}

CurrencyDataCollection CurrencyDataCollection::Create(std::span<const Record<CountableItemDTO>> records) {
    auto collection = Empty();
    // Null records are skipped, since Add() reads the currency's type at once.
    for (const auto& record : records)
        if (record) collection.Add(std::make_shared<CurrencyData>(*record));
    return collection;
}

CurrencyDataCollection CurrencyDataCollection::Create(std::shared_ptr<List> currencies) {
    if (!currencies) return Empty();
    // Empties the list before it is filled again through Add(). Otherwise each entry would find
    // itself there and be added to itself, turning 100 into 200.
    const List given = std::exchange(*currencies, {});
    CurrencyDataCollection collection(std::move(currencies));
    for (const auto& currency : given)
        collection.Add(currency);
    return collection;
}

std::shared_ptr<CurrencyData> CurrencyDataCollection::GetCurrencyData(CurrencyType type) const {
    const auto held = std::ranges::find(*currencies, type, [](const auto& currency) { return currency->CurrencyType; });
    // For a missing type this is a new zero amount outside the collection; adding to it doesn't
    // change the collection.
    return held != currencies->end() ? *held : std::make_shared<CurrencyData>(type);
}

RewardRarity CurrencyDataCollection::GetCollectionRarity() const {
    RewardRarity rarity = RewardRarity::Common;
    // Entries with a count of 0 are ignored, even with a bonus, and an empty collection is Common.
    for (const auto& currency : *currencies)
        if (currency->Count() > 0)
            rarity = std::max(rarity, RewardUIHelper::GetRarityForCurrency(currency->CurrencyType));
    return rarity;
}

CurrencyData* CurrencyDataCollection::Find(CurrencyType type) const {
    const auto held = std::ranges::find(*currencies, type, [](const auto& currency) { return currency->CurrencyType; });
    return held != currencies->end() ? held->get() : nullptr;
}

void CurrencyDataCollection::Add(std::shared_ptr<CurrencyData> currency) {
    CurrencyData* const held = Find(currency->CurrencyType);
    if (!held) return currencies->push_back(std::move(currency));
    // Adds the unrounded counts, so 0.5 and 0.5 make 1. For example, 100 cash and 50 cash with a
    // bonus of 5 become 150 with a bonus of 5. The entry that came first is itself changed.
    held->AddCount(currency->CountDouble);
    if (currency->Bonus) held->AddBonusRewards(*currency->Bonus);
}

}
