#pragma once

#include "base/core/Numbers.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/CurrencyType.h"

#include <optional>
#include <string>

namespace tolvex {

struct CountableItem;
struct CountableItemDTO;

// An amount of one currency: a price, a reward, or the content of a stash.
class CurrencyData {
public:
    explicit CurrencyData(tolvex::CurrencyType type, double count = 0, std::optional<std::int32_t> bonus = {})
        : CurrencyType(type), Bonus(bonus), CountDouble(count) {}
    explicit CurrencyData(const ItemIdCount& item) : CurrencyData(item.CurrencyType(), item.Count, item.Bonus) {}
    explicit CurrencyData(const CountableItemDTO& record);
    explicit CurrencyData(const CountableItem& item);

    const tolvex::CurrencyType CurrencyType;
    std::optional<std::int32_t> Bonus; // on top of the count
    double CountDouble = 0;

    std::int32_t Count() const { return Numbers::ToInt32(CountDouble); }
    void AddCount(double amount) { CountDouble += amount; }
    void AddBonusRewards(std::int32_t amount) { Bonus = Bonus.value_or(0) + amount; }
    // Whole amounts only.
    CurrencyData Clone() const { return CurrencyData(CurrencyType, Count(), Bonus); }

    // Ignores fractions.
    friend bool operator==(const CurrencyData& a, const CurrencyData& b) {
        return a.CurrencyType == b.CurrencyType && a.Count() == b.Count() && a.Bonus == b.Bonus;
    }

    // "1,500 cash"; empty for currencies without such a text.
    std::string GetLocalizedFullDescription(bool showManagerPerkBonus) const {
        return GetLocalizedFullDescriptionForCurrency(CurrencyType, Count(), showManagerPerkBonus);
    }
    static std::string GetLocalizedFullDescriptionForCurrency(tolvex::CurrencyType itemID, std::int32_t amount,
                                                              bool showManagerPerkBonus);
};

}
