#pragma once

#include "base/core/DateTime.h"
#include "base/core/OrderedMap.h"
#include "shared/enums/CurrencyType.h"
#include "shared/tables/ItemGSI.h"

#include <array>

namespace tolvex {

// What a gym earns while its owner is away. The server keeps the real stash; the client works out the same.
class GymHelper {
public:
    // By item id, the amounts that wait in the stash, or how much of the gym's power the player gives to each.
    using Amounts = OrderedMap<std::int32_t, double>;
    using Items = std::vector<RowPointer<ItemGRSI>>;

    // What items produce.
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
        std::int32_t ManagerPerkLevel = 0; // of the perk for gym cash
        double AdPerkMultiplier = 1;
    };

    // Adds what was earned since the last calculation.
    static void CalculateStash(Amounts& stash, const Amounts& stashPriority, DateTime lastCollected,
                               DateTime lastCalculated, DateTime now, const std::vector<std::int16_t>& placedItems,
                               std::int32_t currentGym, const Owner& owner);

    // The time that still counts: a stash fills for a while after each collection.
    static TimeSpan GetStashCalculationTimeSpan(DateTime now, DateTime lastCalculated, DateTime lastCollected);
    static double CalculateGymCashStash(TimeSpan timeSinceCalculated, std::int32_t currentGym, const Owner& owner);
    // Items earn as far as the floor space reaches, those of the highest tier first.
    static double CalculateItemsStash(CurrencyType stashCurrency, TimeSpan timeToCalculate, double stashPriority,
                                      const Items& orderedItemsByTier, std::int32_t currentGymGenerativeFloorspace,
                                      bool capStashToMax);
};

}
