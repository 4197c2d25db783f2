#pragma once

#include "shared/tables/ItemGSI.h"

namespace tolvex {

// Properties of an item table row that depend on the player.
namespace ItemGSIExt {

// The player's price to buy the item, or to upgrade to it.
ItemIdCounts GetItemPrice(const ItemGRSI& item);
// The player's bonuses on prestige from items.
PrestigeBonuses CurrentPrestigeBonuses();
double GetPrestigePerHour(const ItemGRSI& item); // with all bonuses, including events
// Its share of the gym's income.
inline std::int32_t GetItemGenerationPower(const ItemGRSI& item) {
    return item.Size * item.Tier;
}
std::string GetLocalizedSubCategory(const ItemGRSI& item);

}

}
