#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// A bonus for as long as an event runs.
struct GameEventPerksGRSI : GridRowStorageItem {
    DESCRIBED(GameEventPerksGRSI)

    std::string LocKey;
    std::int32_t EventId = 0;
    std::string EventPartition; // blank for the whole event
    float Value = 0;
    bool IsPercentageValue = false;
    bool IsMultilplayedValue = false;

    std::string Name() const { return Localise(LocKey, "Name"); }
};

class GameEventPerksGSI : public IntStaticGSI<StorageKeyType::GameEventPerks, GameEventPerksGRSI> {};

}
