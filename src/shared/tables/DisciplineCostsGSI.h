#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/DisciplineRarity.h"

namespace tolvex {

// The prices of cards of one rarity and level.
struct DisciplineCostsGRSI : GridRowStorageItem {
    DESCRIBED(DisciplineCostsGRSI)

    std::int32_t Rarity = 0;     // a DisciplineRarity
    std::int32_t Tier = 0;       // the level of the card
    ItemIdCounts PullCost;       // price in scrolls
    ItemIdCounts PullCostCredit; // price of one scroll
    ItemIdCounts UpgradeCost;
    ItemIdCounts RecycleRewards;
    ItemIdCounts RerollCost;
    ItemIdCounts PullCost10TimesCredit; // price per scroll when ten are drawn
    ItemIdCounts StoreBuyCost1;
    ItemIdCounts StoreBuyCost2; // alternative price
};

class DisciplineCostsGSI : public ByteStaticGSI<StorageKeyType::DisciplineCosts, DisciplineCostsGRSI> {
public:
    // Null when there is no card of this rarity and level.
    RowPointer<DisciplineCostsGRSI> Of(DisciplineRarity rarity, std::int32_t level) const;
};

}
