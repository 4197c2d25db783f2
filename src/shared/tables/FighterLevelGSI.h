#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// A level, and the skill points that complete it.
struct FighterLevelGRSI : GridRowStorageItem {
    DESCRIBED(FighterLevelGRSI)

    std::uint8_t Level = 0;
    std::int32_t SkillPoints = 0; // a fighter with this many points has reached the next level
    std::int32_t ResetCost = 0;   // price of resetting the fighter's skill points
};

class FighterLevelGSI : public ByteStaticGSI<StorageKeyType::FighterLevels, FighterLevelGRSI> {};

}
