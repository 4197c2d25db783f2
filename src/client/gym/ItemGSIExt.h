#pragma once

#include "shared/tables/ItemGSI.h"

namespace tolvex {

// What a row of the table of items means for this player.
namespace ItemGSIExt {

// The price that he pays, to buy it or to upgrade to it.
ItemIdCounts GetItemPrice(const ItemGRSI& item);
// What makes his items yield more prestige.
PrestigeBonuses CurrentPrestigeBonuses();
double GetAllInclusivePrestigeGenerationPerHour(const ItemGRSI& item);
std::string GetLocalizedSubCategory(const ItemGRSI& item);

}

}
