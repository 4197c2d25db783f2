#pragma once

#include "base/core/Delegate.h"
#include "client/player/MilestoneData.h"

namespace tolvex {

// The chests that a day's tasks open with their points. All are shut again at midnight.
class DailyMilestones {
public:
    static std::vector<MilestoneData> GetAllMilestones();
    static bool IsClaimable(const MilestoneData& chest);
    static bool IsOpened(const MilestoneData& chest);
    // Tells the player what went wrong.
    static void ClaimMilestone(std::int32_t chest, const Delegate<bool>& done);
};

}
