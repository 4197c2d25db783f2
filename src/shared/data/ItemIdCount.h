#pragma once

#include "base/core/Describe.h"
#include "shared/enums/CurrencyType.h"

#include <span>
#include <vector>

namespace tolvex {

// An amount of an item. A currency is an item whose id is its CurrencyType.
struct ItemIdCount {
    std::int16_t ItemId = 0;
    std::int32_t Count = 0;
    std::optional<std::int32_t> Bonus; // shown beside the count

    ItemIdCount() = default;
    ItemIdCount(std::int16_t itemId, std::int32_t count, std::optional<std::int32_t> bonus = std::nullopt)
        : ItemId(itemId), Count(count), Bonus(bonus) {}
    ItemIdCount(tolvex::CurrencyType currency, std::int32_t count, std::optional<std::int32_t> bonus = std::nullopt)
        : ItemIdCount(static_cast<std::int16_t>(currency), count, bonus) {}

    tolvex::CurrencyType CurrencyType() const { return static_cast<tolvex::CurrencyType>(ItemId); }

    // "1000,250": the item's id and the count. Ignores empty parts and everything after the count.
    std::string ToText() const;
    static std::optional<ItemIdCount> FromText(std::string_view text);

    friend bool operator==(const ItemIdCount&, const ItemIdCount&) = default;
};

using ItemIdCounts = std::vector<ItemIdCount>;

namespace ItemIdCountArrayExt {

// Multiplies the counts of a currency (of all items for `None`), in single precision and rounded up. The result
// contains no bonuses.
ItemIdCounts MultiplyBy(std::span<const ItemIdCount> amounts, float multiplier,
                        CurrencyType currency = CurrencyType::None);
// Adds to each amount the first bonus for the same item.
ItemIdCounts AddBonusToCurrency(std::span<const ItemIdCount> amounts, std::span<const ItemIdCount> bonuses);

// Adds amounts to a list that has one amount for each item. Throws when a sum is too large for a count.
void AddTo(ItemIdCounts& sums, std::span<const ItemIdCount> amounts);

// "1000_250,1001_5". Empty when a part is missing or not a number.
std::optional<ItemIdCounts> ToItemIdCount(std::string_view text);
std::string ToText(std::span<const ItemIdCount> amounts);

}

}
