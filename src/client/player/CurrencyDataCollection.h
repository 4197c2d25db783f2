#pragma once

#include "client/player/CurrencyData.h"
#include "client/player/RewardRarity.h"
#include "shared/protocol/Record.h"

#include <memory>
#include <span>
#include <vector>

namespace tolvex {

// Amounts of several currencies in order, one for each currency. Copies share the same list.
class CurrencyDataCollection {
public:
    using List = std::vector<std::shared_ptr<CurrencyData>>;

    static CurrencyDataCollection Empty() { return CurrencyDataCollection(std::make_shared<List>()); }
    // Adds up the amounts when a currency occurs twice.
    static CurrencyDataCollection Create(std::span<const ItemIdCount> items);
    static CurrencyDataCollection Create(std::span<const Record<CountableItemDTO>> records);
    // Uses the list itself, not a copy. Null gives an empty collection.
    static CurrencyDataCollection Create(std::shared_ptr<List> currencies);

    const List& AllCurrencies() const { return *currencies; }
    // For a missing currency, returns an amount of 0 that isn't part of the collection.
    std::shared_ptr<CurrencyData> GetCurrencyData(CurrencyType type) const;
    // The rarity of the most valuable currency in it.
    RewardRarity GetCollectionRarity() const;

    friend bool operator==(const CurrencyDataCollection&, const CurrencyDataCollection&) = default;

private:
    explicit CurrencyDataCollection(std::shared_ptr<List> currencies) : currencies(std::move(currencies)) {}
    CurrencyData* Find(CurrencyType type) const;
    void Add(std::shared_ptr<CurrencyData> currency);

    std::shared_ptr<List> currencies;
};

}
