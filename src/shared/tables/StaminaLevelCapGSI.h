#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// How much stamina a fighter of a level has and regains.
struct StaminaLevelCapGRSI : GridRowStorageItem {
    DESCRIBED(StaminaLevelCapGRSI)

    std::int32_t FighterLevel = 0;
    std::int32_t MaxStamina = 0;
    float StaminaPerMinute = 0;
};

class StaminaLevelCapGSI : public ByteStaticGSI<StorageKeyType::StaminaLevelCaps, StaminaLevelCapGRSI> {};

}
