#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

struct FighterAbilityLevelsGRSI : GridRowStorageItem {
    DESCRIBED(FighterAbilityLevelsGRSI)

    std::int32_t Level = 0;
    std::uint8_t AbilityId = 0;
    float Bonus = 0;           // of this level alone, as a fraction
    float CumulativeBonus = 0; // including the levels below
    ItemIdCounts UpgradeCost;  // price of the upgrade from the level below
};

class FighterAbilityLevelsGSI : public IntStaticGSI<StorageKeyType::FighterAbilityLevels, FighterAbilityLevelsGRSI> {
public:
    // Throws when the ability doesn't have this level.
    ItemIdCounts GetLevelUpgradeCost(int ability, int level) const;
    // Including the levels below; 0 when the ability doesn't have this level.
    float GetLevelBonus(int ability, int level) const;

private:
    RowPointer<FighterAbilityLevelsGRSI> FindLevel(int ability, int level) const;
};

}
