#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// One level of one perk.
struct ManagerPerksLevelsPriceGRSI : GridRowStorageItem {
    DESCRIBED(ManagerPerksLevelsPriceGRSI)

    std::int32_t PerkId = 0; // a ManagerPerks value
    std::int32_t Level = 0;
    float Bonus = 0;           // of this level alone
    float CumulativeBonus = 0; // including the levels below
    ItemIdCounts UpgradeCost;  // price of the upgrade from the level below
};

class ManagerPerksLevelsPriceGSI
    : public ShortStaticGSI<StorageKeyType::ManagerPerksLevelsPrice, ManagerPerksLevelsPriceGRSI> {
public:
    RowPointer<ManagerPerksLevelsPriceGRSI> FindLevel(int perk, int level) const;
    // Throws when the perk doesn't have this level.
    ItemIdCounts GetLevelUpgradeCost(int perk, int level) const;
    // Including the levels below; 0 when the perk doesn't have this level.
    float GetLevelBonus(int perk, int level) const;
    // The total price of all levels below.
    ItemIdCounts GetTotalUpgradePrice(int perkId, int level) const;
};

}
