/*
 * Reads and writes amounts of items as text, and multiplies, adds and combines lists of them. Both
 * text formats share ReadAmount and differ only in how they are split: a comma within a single
 * amount, or an underscore within an amount and commas between amounts. MultiplyBy and
 * AddBonusToCurrency build new lists in the order of their input, while AddTo changes the list it
 * is given.
 */
#include "shared/data/ItemIdCount.h"

#include "base/core/Errors.h"
#include "base/core/Numbers.h"
#include "base/core/Text.h"
#include "base/core/ValueText.h"
#include "shared/data/TextParts.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

std::optional<ItemIdCount> ReadAmount(const std::vector<std::string_view>& parts) {
    ItemIdCount amount;
    // Two parts are needed; further ones are ignored.
    if (parts.size() < 2 || !ReadText(TypeOf<std::int16_t>, &amount.ItemId, parts[0]) ||
        !ReadText(TypeOf<std::int32_t>, &amount.Count, parts[1]))
        return std::nullopt;
    return amount;
}

// Limits a product beyond 32 bits to the largest count, so that it doesn't become negative.
std::int32_t RoundUp(float value) {
    return Numbers::Saturate<std::int32_t>(std::ceil(value));
}

}

std::string ItemIdCount::ToText() const {
    return std::to_string(ItemId) + "," + std::to_string(Count);
}

std::optional<ItemIdCount> ItemIdCount::FromText(std::string_view text) {
    return ReadAmount(TextParts(text, ","));
}

ItemIdCounts ItemIdCountArrayExt::MultiplyBy(std::span<const ItemIdCount> amounts, float multiplier,
                                             CurrencyType currency) {
    ItemIdCounts result;
    for (const ItemIdCount& amount : amounts) {
        // A factor of 1 must not change a count, even one that a float can't represent.
        const bool counts = multiplier != 1 && (currency == CurrencyType::None || currency == amount.CurrencyType());
        // A count of 5 with the factor 1.5 gives 7.5 and becomes 8. Amounts of other currencies
        // are copied with their counts unchanged.
        result.emplace_back(amount.ItemId,
                            counts ? RoundUp(static_cast<float>(amount.Count) * multiplier) : amount.Count);
    }
    return result;
}

ItemIdCounts ItemIdCountArrayExt::AddBonusToCurrency(std::span<const ItemIdCount> amounts,
                                                     std::span<const ItemIdCount> bonuses) {
    ItemIdCounts result;
    for (const ItemIdCount& amount : amounts) {
        const auto bonus = std::ranges::find(bonuses, amount.ItemId, &ItemIdCount::ItemId);
        // A bonus that the amount already had is dropped, even when no new one is found.
        result.emplace_back(amount.ItemId, amount.Count,
                            bonus == bonuses.end() ? std::nullopt : std::optional(bonus->Count));
    }
    return result;
}

void ItemIdCountArrayExt::AddTo(ItemIdCounts& sums, std::span<const ItemIdCount> amounts) {
    for (const ItemIdCount& amount : amounts) {
        auto sum = std::ranges::find(sums, amount.ItemId, &ItemIdCount::ItemId);
        // A new item starts at 0 at the end of the list. The iterator is taken from insert because
        // the old one may be invalid after the list has grown.
        if (sum == sums.end()) sum = sums.insert(sum, ItemIdCount(amount.ItemId, 0));
        // Stores the sum even when it overflows. After the exception the list contains that
        // wrapped count and the amounts added before it, so it should not be used any more.
        if (__builtin_add_overflow(sum->Count, amount.Count, &sum->Count))
            throw OutOfRangeError("amounts", "The amount is too large for item " + std::to_string(amount.ItemId) + ".");
    }
}

std::optional<ItemIdCounts> ItemIdCountArrayExt::ToItemIdCount(std::string_view text) {
    ItemIdCounts amounts;
    for (const std::string_view part : Text::Split(text, ',')) {
        const auto amount = ReadAmount(Text::Split(part, '_'));
        // One unreadable part rejects the whole text, including the amounts already read.
        if (!amount) return std::nullopt;
        amounts.push_back(*amount);
    }
    return amounts;
}

std::string ItemIdCountArrayExt::ToText(std::span<const ItemIdCount> amounts) {
    std::string text;
    // Bonuses are not written, so they are lost when the text is read again.
    for (const ItemIdCount& amount : amounts)
        text += (text.empty() ? "" : ",") + std::to_string(amount.ItemId) + "_" + std::to_string(amount.Count);
    return text;
}

}
