/*
 * Looks up a currency in two kinds of item list with one search. The callers pass the member that
 * holds the ID, and the enum's value serves as that ID.
 */
#include "client/foundation/CurrencyItems.h"

#include <algorithm>

namespace tolvex {

namespace {

template<class Item>
std::int32_t FirstCount(std::span<const Item> items, std::int16_t Item::* id, CurrencyType currency) {
    const auto found = std::ranges::find(items, static_cast<std::int16_t>(currency), id);
    // A missing currency and an entry with count 0 give the same result.
    return found == items.end() ? 0 : found->Count;
}

}

std::int32_t CurrencyItems::CurrencyTypeAmount(std::span<const ItemIdCount> items, CurrencyType currency) {
    return FirstCount(items, &ItemIdCount::ItemId, currency);
}

std::int32_t CurrencyItems::CurrencyTypeAmount(std::span<const CountableItemDTO> items, CurrencyType currency) {
    return FirstCount(items, &CountableItemDTO::BaseItemId, currency);
}

}
