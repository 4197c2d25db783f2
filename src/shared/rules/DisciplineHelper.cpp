/*
 * Computes the card store's rotation, the chances of a draw and what a card has cost beyond its
 * recycling reward. The store times derive from GetCurrentStoreInstance, which divides the server
 * time since a fixed origin into equal intervals, so the rotation needs no stored state. The draw
 * chances combine table rates, a manager perk and an event bonus.
 */
#include "shared/rules/DisciplineHelper.h"

#include "base/core/CustomDate.h"
#include "base/core/Errors.h"
#include "base/core/OrderedMap.h"
#include "shared/data/Storage.h"
#include "shared/tables/DisciplineCostsGSI.h"
#include "shared/tables/DisciplineRarityGSI.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventPerksGSI.h"

#include <algorithm>

namespace tolvex {

DateTime DisciplineHelper::GetCurrentStoreInstance(std::int32_t durationInMinutes) {
    const DateTime origin = DateTime::Utc(2022, 1, 1);
    // Keeps a duration of 0 from reaching the division below.
    if (durationInMinutes < 1) return origin;
    const std::int64_t duration = std::int64_t{durationInMinutes} * 60 * TimeSpan::TicksPerSecond;
    // Integer division drops the unfinished interval: with a duration of 480, 500 minutes after
    // the origin give a start 480 minutes after it.
    return origin + TimeSpan{(CustomDate::ServerNow() - origin).Ticks / duration * duration};
}

DateTime DisciplineHelper::GetCurrentStoreInstanceEnd(std::int32_t durationInMinutes) {
    return GetCurrentStoreInstance(durationInMinutes) + TimeSpan::FromMinutes(durationInMinutes);
}

TimeSpan DisciplineHelper::GetCurrentStoreInstanceUntilEnd(std::int32_t durationInMinutes) {
    return GetCurrentStoreInstanceEnd(durationInMinutes) - CustomDate::ServerNow();
}

namespace {

// Percentage points that a running event adds to the chance of legendary cards.
float BonusOfEvent(float legendary) {
    const auto events = Storage::GetGrid<GameEventGSI>();
    if (!events->IsOngoing(GameEventType::BuyDiscipline)) return 0;
    const auto perk = Storage::GetGrid<GameEventPerksGSI>()->First([&](const GameEventPerksGRSI& row) {
        const auto event = events->Get(row.EventId);
        return event && event->Type == GameEventType::BuyDiscipline;
    });
    if (!perk) return 0;
    // The caller adds the base chance itself, so only the excess is returned: a factor of 2 on a
    // chance of 3 gives 3.
    if (perk->IsMultilplayedValue) return perk->Value * legendary - legendary;
    return perk->IsPercentageValue ? perk->Value / 100 * legendary : 0;
}

}

DisciplineHelper::DrawChances DisciplineHelper::GetDrawChances(const PerkLevels& perks) {
    const auto rate = [](DisciplineRarity rarity) {
        const auto row = Storage::GetGrid<DisciplineRarityGSI>()->Get(static_cast<std::uint8_t>(rarity));
        return row ? static_cast<float>(row->DropRate) : 0;
    };
    const float more = ManagerPerksHelper::GetPerkLevelModifier(perks, ManagerPerks::perk_DisciplineAdept);
    const float legendary = rate(DisciplineRarity::Legendary);
    DrawChances chances;
    // The rates are percentages, the perk a fraction: a perk of 0.1, no event and a rate of 2 give
    // (0.2 + 0 + 2) / 100 = 0.022. The perk doesn't scale the event bonus.
    chances.Legendary = (more * legendary + BonusOfEvent(legendary) + legendary) / 100;
    chances.Epic = (more + 1) * rate(DisciplineRarity::Epic) / 100;
    // As the remainder, this makes the three chances sum to 1; the table's rate for common cards
    // isn't read.
    chances.Common = 1 - (chances.Epic + chances.Legendary);
    return chances;
}

ItemIdCount DisciplineHelper::GetfullDisciplinePointsBonus(std::int32_t rarity, std::int32_t level) {
    const auto costs = Storage::GetGrid<DisciplineCostsGSI>();
    OrderedMap<std::int16_t, std::int32_t> spent;
    // Only tiers below the level count as spent; the row of the level itself supplies the
    // recycling reward.
    for (const auto& [key, row] : costs->Values())
        if (row->Rarity == rarity && row->Tier < level)
            for (const ItemIdCount& cost : row->UpgradeCost)
                spent[cost.ItemId] += cost.Count;
    if (spent.Empty()) return {};

    const auto card =
        costs->First([&](const DisciplineCostsGRSI& row) { return row.Rarity == rarity && row.Tier == level; });
    const auto [currency, sum] = spent.PairAt(0);
    const auto returned =
        card ? std::ranges::find(card->RecycleRewards, currency, &ItemIdCount::ItemId) : ItemIdCounts::const_iterator();
    // The check for a missing card must come first, because the iterator then belongs to no list
    // and can't be compared.
    if (!card || returned == card->RecycleRewards.end())
        throw InvalidOperationError("Recycling a card of rarity " + std::to_string(rarity) + " and level " +
                                    std::to_string(level) + " returns nothing of what it took.");
    // Above level 1, one more is added: 30 spent and 5 returned give 30 + 1 - 5 = 26.
    return {currency, sum + (level > 1 ? 1 : 0) - returned->Count};
}

}
