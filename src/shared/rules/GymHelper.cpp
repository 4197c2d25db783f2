/*
 * Calculates what a gym earns between two points in time and adds it to the stash. CalculateStash
 * first finds the time that still counts, then adds the gym's own cash, and then the yield of the
 * placed items for each currency. An item's yield depends on its size, tier and multiplier, on the
 * floor space left for it, and on the priority that the player gives the currency.
 * CalculateItemsStash expects its items sorted by falling tier, which CalculateStash takes care
 * of.
 */
#include "shared/rules/GymHelper.h"

#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/GameEventPerksGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/ItemsGenerationsFormulaGSI.h"
#include "shared/tables/ManagerPerksLevelsPriceGSI.h"
#include "shared/tables/VipLevelGSI.h"
#include "shared/tables/VipLevelRewardGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

TimeSpan FillTime() {
    return ConfigHelper::GetTimeSpan(ConfigTypes::stash_fill_time);
}

RowPointer<GymTypeGRSI> FindGym(std::int32_t id) {
    // The range is checked before the cast, because an id of 256 would otherwise wrap around to
    // gym 0.
    return id < 0 || id > UINT8_MAX ? nullptr : Storage::GetGrid<GymTypeGSI>()->Get(static_cast<std::uint8_t>(id));
}

double MultiplierOf(const ItemGRSI& item, CurrencyType currency) {
    switch (currency) {
    case CurrencyType::Cash:
        return item.CashMultiplier;
    case CurrencyType::QiPoints:
        return item.FocusPointsMultiplier;
    case CurrencyType::CommonDisciplinePoints:
        return item.CommonDisciplinePointsMultiplier;
    case CurrencyType::EpicDisciplinePoints:
        return item.EpicDisciplinePointsMultiplier;
    case CurrencyType::LegendaryDisciplinePoints:
        return item.LegendaryDisciplinePointsMultiplier;
    case CurrencyType::DisciplineRerollTokens:
        return item.RerollTokensMultiplier;
    default:
        return 0;
    }
}

// The weight grows exponentially with the tier: about 0.15 for tier 0, and about 1.8 for tier 5.
float WeightOfTier(std::uint8_t tier) {
    return std::exp(1.37F * static_cast<float>(tier)) * 0.00175F + 0.15F;
}

// Fills the floor in the order of the items. The first item that doesn't fit counts with the space
// that is left, and later ones don't count: with a floor space of 10 and two items of size 6, the
// second counts as 4.
double Capacity(const GymHelper::Items& items, CurrencyType currency, std::int32_t floorspace) {
    double capacity = 0;
    std::int32_t free = std::max(floorspace, 0);
    for (const auto& item : items) {
        const std::int32_t used = std::min(item->Size, free);
        capacity += MultiplierOf(*item, currency) * used * WeightOfTier(item->Tier);
        if (item->Size >= free) break;
        free -= item->Size;
    }
    return capacity;
}

double YieldPerDay(CurrencyType currency, double priority, double capacity) {
    if (priority <= 0 || capacity <= 0) return 0;
    const auto formula = Storage::GetGrid<ItemsGenerationsFormulaGSI>()->GetItem(static_cast<std::int32_t>(currency));
    if (!formula) return 0;
    const auto power = static_cast<float>(capacity * formula->ConstantB);
    // The formula would give a negative value for small gyms.
    if (currency == CurrencyType::Cash && power <= 1) return 350 * priority * capacity;
    // The logarithm is negative for a power below 1, so the result is kept from falling below 0.
    return std::max(formula->ConstantA * priority * std::log(power) + formula->ConstantC, 0.0);
}

}

void GymHelper::CalculateStash(Amounts& stash, const Amounts& stashPriority, DateTime lastCollected,
                               DateTime lastCalculated, DateTime now, const std::vector<std::int16_t>& placedItems,
                               std::int32_t currentGym, const Owner& owner) {
    const TimeSpan time = GetStashCalculationTimeSpan(now, lastCalculated, lastCollected);
    const auto gym = FindGym(currentGym);
    if (time.Ticks <= 0 || placedItems.empty() || !gym) return;
    // Cash has two sources: this income of the gym itself, and that of the items, which the loop
    // below adds to the same entry.
    stash[static_cast<std::int32_t>(CurrencyType::Cash)] += CalculateGymCashStash(time, currentGym, owner);

    Items items;
    for (const std::int16_t id : placedItems)
        if (auto item = Storage::GetGrid<ItemGSI>()->Get(id)) items.push_back(std::move(item));
    // Higher tiers come first, because Capacity gives them the floor space first. Items of the
    // same tier keep their order of placement, so that the same input always gives the same
    // result.
    std::ranges::stable_sort(items, std::greater(), [](const auto& item) { return item->Tier; });
    for (const CurrencyType currency : CalculationStashCurrencyTypes) {
        const auto id = static_cast<std::int32_t>(currency);
        // A currency without an assigned priority counts as 0 and earns nothing from items.
        const double* const priority = stashPriority.Find(id);
        stash[id] +=
            CalculateItemsStash(currency, time, priority ? *priority : 0, items, gym->GenerativeFloorspace, true);
    }
}

TimeSpan GymHelper::GetStashCalculationTimeSpan(DateTime now, DateTime lastCalculated, DateTime lastCollected) {
    const TimeSpan fill = FillTime();
    // Income stops when the fill time after the last collection is over. With a fill time of 8
    // hours, a collection at 0:00, a calculation at 6:00 and now 10:00, 2 hours remain. If the
    // last calculation was later than the end of filling, the difference is negative and becomes
    // 0. The inner max keeps the upper bound from falling below the lower one, which std::clamp
    // doesn't allow.
    return std::clamp(std::min(now, lastCollected + fill) - lastCalculated, TimeSpan(), std::max(fill, TimeSpan()));
}

double GymHelper::CalculateGymCashStash(TimeSpan timeSinceCalculated, std::int32_t currentGym, const Owner& owner) {
    const auto gym = FindGym(currentGym);
    const auto tier = gym ? gym->GymTierGRSI() : nullptr;
    if (!tier) return 0;
    const std::int32_t vipLevel = Storage::GetGrid<VipLevelGSI>()->GetVipLevel(owner.VipPoints);
    const float vip = Storage::GetGrid<VipLevelRewardGSI>()->GetVipGymIncomeModifier(vipLevel);
    const float perk = Storage::GetGrid<ManagerPerksLevelsPriceGSI>()->GetLevelBonus(
        static_cast<int>(ManagerPerks::perk_skillful_businessman), owner.ManagerPerkLevel);
    const float event = Storage::GetGrid<GameEventPerksGSI>()
                            ->GetValueDuring(GameEventType::GymCashBoost, GameEventPerksGSI::GymCashIncreasePercent)
                            .value_or(0);
    // The event's value is in percent, while those for VIP and the perk are fractions. The bonuses
    // multiply each other: an event of 50, a VIP bonus of 0.2 and a perk of 0.1 give 1.5 * 1.2 *
    // 1.1 = 1.98.
    return (1 + event / 100) * (timeSinceCalculated.TotalMinutes() * tier->CashCollectionPerMemberPerMinute) *
           (1 + vip) * (1 + perk) * owner.AdPerkMultiplier;
}

double GymHelper::CalculateItemsStash(CurrencyType stashCurrency, TimeSpan timeToCalculate, double stashPriority,
                                      const Items& orderedItemsByTier, std::int32_t currentGymGenerativeFloorspace,
                                      bool capStashToMax) {
    Items decorations;
    Items equipment;
    for (const auto& item : orderedItemsByTier) {
        // Decorations and equipment each get the whole floor space, so they don't compete with
        // each other. Equipment that doesn't produce this currency is left out and takes no space
        // from the rest, but a decoration without a multiplier still uses up space.
        if (item->IsDecoration)
            decorations.push_back(item);
        else if (MultiplierOf(*item, stashCurrency) > 0)
            equipment.push_back(item);
    }
    double perDay = 0;
    for (const Items* items : {&decorations, &equipment})
        perDay +=
            YieldPerDay(stashCurrency, stashPriority, Capacity(*items, stashCurrency, currentGymGenerativeFloorspace));
    const TimeSpan time = capStashToMax ? std::min(timeToCalculate, FillTime()) : timeToCalculate;
    return time.TotalDays() * perDay * ConfigHelper::Get(ConfigTypes::stash_fill_multiplier);
}

}
