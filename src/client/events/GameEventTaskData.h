#pragma once

#include "shared/enums/GameEventTaskType.h"

#include <string>

namespace tolvex {

// A task that earns points in an event, and the player's progress.
struct GameEventTaskData {
    std::int32_t TaskID = 0;
    GameEventTaskType TaskType{};
    std::string ObjectiveName;
    double PointsValue = 0;
    std::int32_t AmountCompletedThisPeriod = 0;
    std::int32_t MaxAmountForPeriod = 0;
    std::string LockedByFeatureString; // the feature that the player must unlock first; empty if available

    bool TaskTypeIsUnlocked() const { return LockedByFeatureString.empty(); }
};

}
