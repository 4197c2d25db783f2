#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// How many cards a fighter may equip from a level on.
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
