#pragma once

#include "base/core/DateTime.h"
#include "base/core/OrderedMap.h"
#include "shared/enums/CurrencyType.h"
#include "shared/tables/ItemGSI.h"

#include <array>

namespace tolvex {

// A gym's income while its owner is away. The server stores the real amount; the client calculates the same one.
class GymHelper {
public:
    // By item id: the amounts in the stash, or the share of the gym's power that the player assigns to each currency.
    using Amounts = OrderedMap<std::int32_t, double>;
    using Items = std::vector<RowPointer<ItemGRSI>>;

    // The currencies that items produce.
    static constexpr std::array CalculationStashCurrencyTypes{
        CurrencyType::Cash,
        CurrencyType::QiPoints,
        CurrencyType::DisciplineRerollTokens,
        CurrencyType::CommonDisciplinePoints,
        CurrencyType::EpicDisciplinePoints,
        CurrencyType::LegendaryDisciplinePoints,
    };

    struct Owner {
        std::int32_t VipPoints = 0;
        std::int32_t ManagerPerkLevel = 0; // level of the perk for gym cash
        double AdPerkMultiplier = 1;
    };

    // Adds the income since the last calculation.
    static void CalculateStash(Amounts& stash, const Amounts& stashPriority, DateTime lastCollected,
                               DateTime lastCalculated, DateTime now, const std::vector<std::int16_t>& placedItems,
                               std::int32_t currentGym, const Owner& owner);

    // The time that still earns income: the stash fills only for a limited time after each collection.
    static TimeSpan GetStashCalculationTimeSpan(DateTime now, DateTime lastCalculated, DateTime lastCollected);
    static double CalculateGymCashStash(TimeSpan timeSinceCalculated, std::int32_t currentGym, const Owner& owner);
    // Items earn income only up to the gym's floor space; those of the highest tier count first.
    static double CalculateItemsStash(CurrencyType stashCurrency, TimeSpan timeToCalculate, double stashPriority,
                                      const Items& orderedItemsByTier, std::int32_t currentGymGenerativeFloorspace,
                                      bool capStashToMax);
};

}
