#pragma once

#include "client/player/CurrencyData.h"
#include "client/player/RewardRarity.h"
#include "shared/protocol/Record.h"

#include <memory>
#include <span>
#include <vector>

namespace tolvex {

// Amounts of several currencies in order, one of each. Copies of a collection are the same collection.
class CurrencyDataCollection {
public:
    using List = std::vector<std::shared_ptr<CurrencyData>>;

    static CurrencyDataCollection Empty() { return CurrencyDataCollection(std::make_shared<List>()); }
    // Amounts of a currency that is named twice are added up.
    static CurrencyDataCollection Create(std::span<const ItemIdCount> items);
    static CurrencyDataCollection Create(std::span<const Record<CountableItemDTO>> records);
    // The list itself becomes the collection's, and grows with it. Null gives an empty collection.
    static CurrencyDataCollection Create(std::shared_ptr<List> currencies);

    const List& AllCurrencies() const { return *currencies; }
    // An amount of 0, which does not belong to the collection, for a currency that is not there.
    std::shared_ptr<CurrencyData> GetCurrencyData(CurrencyType type) const;
    // Of the most valuable currency in it.
    RewardRarity GetCollectionRarity() const;

    friend bool operator==(const CurrencyDataCollection&, const CurrencyDataCollection&) = default;

private:
    explicit CurrencyDataCollection(std::shared_ptr<List> currencies) : currencies(std::move(currencies)) {}
    CurrencyData* Find(CurrencyType type) const;
    void Add(std::shared_ptr<CurrencyData> currency);

    std::shared_ptr<List> currencies;
};

}
