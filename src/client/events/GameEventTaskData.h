#pragma once

#include "shared/enums/GameEventTaskType.h"

#include <string>

namespace tolvex {

// Something that earns points in an event, and how far the player is with it.
struct GameEventTaskData {
    std::int32_t TaskID = 0;
    GameEventTaskType TaskType{};
    std::string ObjectiveName;
    double PointsValue = 0;
    std::int32_t AmountCompletedThisPeriod = 0;
    std::int32_t MaxAmountForPeriod = 0;
    std::string LockedByFeatureString; // what he needs first; empty when he can begin

    bool TaskTypeIsUnlocked() const { return LockedByFeatureString.empty(); }
};

}
