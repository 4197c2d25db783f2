#pragma once

#include "base/core/DateTime.h"
#include "shared/data/GridKinds.h"
#include "shared/enums/GameEventTaskType.h"

namespace tolvex {

// A task that increases the score in an event.
struct GameEventTaskGRSI : GridRowStorageItem {
    DESCRIBED(GameEventTaskGRSI)

    std::string LocKey;
    GameEventTaskType Type{};
    std::int32_t EventId = 0;
    std::int32_t Limit = 0; // how often it counts in one period
    TimeSpan Period;
    bool IsRelative = false;
    double ScoreMultiplier = 0;

    std::string Name() const { return Localise(LocKey, "Name"); }
};

class GameEventTaskGSI : public IntStaticGSI<StorageKeyType::GameEventTasks, GameEventTaskGRSI> {};

}
