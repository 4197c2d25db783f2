#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/DisciplineRarity.h"

namespace tolvex {

// The prices of cards of one rarity and level.
struct DisciplineCostsGRSI : GridRowStorageItem {
    DESCRIBED(DisciplineCostsGRSI)

    std::int32_t Rarity = 0;     // a DisciplineRarity
    std::int32_t Tier = 0;       // the card's level
    ItemIdCounts PullCost;       // in scrolls
    ItemIdCounts PullCostCredit; // of one scroll
    ItemIdCounts UpgradeCost;
    ItemIdCounts RecycleRewards;
    ItemIdCounts RerollCost;
    ItemIdCounts PullCost10TimesCredit; // of a scroll when ten are drawn
    ItemIdCounts StoreBuyCost1;
    ItemIdCounts StoreBuyCost2; // or this
};

class DisciplineCostsGSI : public ByteStaticGSI<StorageKeyType::DisciplineCosts, DisciplineCostsGRSI> {
public:
    // Null when there is no card of that rarity and level.
    RowPointer<DisciplineCostsGRSI> Of(DisciplineRarity rarity, std::int32_t level) const;
};

}
