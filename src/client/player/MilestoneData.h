/*
 * Holds a milestone as plain values, so that chests and campaign milestones can be handled alike
 * once an Of overload has filled it.
 */
#pragma once

#include "shared/enums/ChestType.h"
#include "shared/tables/CampaignMilestoneRewardsGSI.h"
#include "shared/tables/ChestGSI.h"

namespace tolvex {

// A milestone on a progress track, with its rewards.
struct MilestoneData {
    // The number of a chest type or a campaign key; it doesn't tell which.
    std::int32_t ID = 0;
    ItemIdCounts Rewards;
    std::int32_t RequiredTreshold = 0;
    std::vector<std::int32_t> AssetIDs;

    static MilestoneData Of(ChestType type, const ChestGRSI& chest);
    static MilestoneData Of(std::int16_t key, const CampaignMilestoneRewardsGRSI& milestone);
};

}
