#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

struct FighterAbilityLevelsGRSI : GridRowStorageItem {
    DESCRIBED(FighterAbilityLevelsGRSI)

    std::int32_t Level = 0;
    std::uint8_t AbilityId = 0;
    float Bonus = 0;           // of this level alone, as a fraction
    float CumulativeBonus = 0; // with those below
    ItemIdCounts UpgradeCost;  // from the level below
};

class FighterAbilityLevelsGSI : public IntStaticGSI<StorageKeyType::FighterAbilityLevels, FighterAbilityLevelsGRSI> {
public:
    // Throws when the ability has no such level.
    ItemIdCounts GetLevelUpgradeCost(int ability, int level) const;
    // With the levels below; 0 when the ability has no such level.
    float GetLevelBonus(int ability, int level) const;

private:
    RowPointer<FighterAbilityLevelsGRSI> FindLevel(int ability, int level) const;
};

}
