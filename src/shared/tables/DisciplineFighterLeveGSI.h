#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// The number of cards that a fighter can equip, starting at a level.
struct DisciplineFighterLevelGRSI : GridRowStorageItem {
    DESCRIBED(DisciplineFighterLevelGRSI)

    std::int32_t FighterLevel = 0;
    std::int32_t DisciplineSlotCount = 0;

    void Override(const CohortOverrideGRSI& change);
};

class DisciplineFighterLeveGSI
    : public IntStaticGSI<StorageKeyType::DisciplineFighterLevels, DisciplineFighterLevelGRSI> {
public:
    std::int32_t SlotsAt(std::int32_t fighterLevel) const;
};

}
