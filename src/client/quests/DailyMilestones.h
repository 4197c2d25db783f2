#pragma once

#include "base/core/Delegate.h"
#include "client/player/MilestoneData.h"

namespace tolvex {

// The chests that daily tasks open with their points. All are closed again at midnight.
class DailyMilestones {
public:
    static std::vector<MilestoneData> GetAllMilestones();
    static bool IsClaimable(const MilestoneData& chest);
    static bool IsOpened(const MilestoneData& chest);
    // `done` also receives the bonus rewards. Shows errors to the player.
    static void ClaimDailyMilestoneRewards(std::int32_t chest, const Delegate<bool, const ItemIdCounts&>& done);
};

}
