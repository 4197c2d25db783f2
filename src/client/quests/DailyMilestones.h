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
    // `done` hears what came on top of the chest. Tells the player what went wrong.
    static void ClaimDailyMilestoneRewards(std::int32_t chest, const Delegate<bool, const ItemIdCounts&>& done);
};

}
