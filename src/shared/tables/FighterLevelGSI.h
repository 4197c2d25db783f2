#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// A fighter has the level whose cap his skill points do not pass.
struct FighterLevelGRSI : GridRowStorageItem {
    DESCRIBED(FighterLevelGRSI)

    std::uint8_t Level = 0;
    std::int32_t SkillPoints = 0; // up to which a fighter has the level
    std::int32_t ResetCost = 0;   // of a fighter's skill points
};

class FighterLevelGSI : public ByteStaticGSI<StorageKeyType::FighterLevels, FighterLevelGRSI> {};

}
