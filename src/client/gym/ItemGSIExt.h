#pragma once

#include "shared/tables/ItemGSI.h"

namespace tolvex {

// What a row of the table of items means for this player.
namespace ItemGSIExt {

// The price that he pays, to buy it or to upgrade to it.
ItemIdCounts GetItemPrice(const ItemGRSI& item);
// What makes his items yield more prestige.
PrestigeBonuses CurrentPrestigeBonuses();
double GetPrestigePerHour(const ItemGRSI& item); // with all of them, and what an event adds
// Its share in what the gym earns.
inline std::int32_t GetItemGenerationPower(const ItemGRSI& item) {
    return item.Size * item.Tier;
}
std::string GetLocalizedSubCategory(const ItemGRSI& item);

}

}
