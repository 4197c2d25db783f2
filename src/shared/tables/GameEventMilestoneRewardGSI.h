#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// A step of an event's reward track.
struct GameEventMilestoneRewardGRSI : GridRowStorageItem {
    DESCRIBED(GameEventMilestoneRewardGRSI)

    std::int32_t EventId = 0;
    std::string EventPartition; // blank for the whole event
    std::int32_t Milestone = 0;
    double Requirement = 0; // required score
    ItemIdCounts ItemContents;
    ItemIdCounts PremiumItemContents;
    std::vector<std::int32_t> PremiumAssetContents; // one piece for each season, in turn

    // The clothes in a season, counted from 1.
    std::vector<std::int32_t> PremiumClothesOf(std::int32_t season) const;
};

class GameEventMilestoneRewardGSI
    : public DynamicGSI<StorageKeyType::GameEventMilestoneRewards, std::int32_t, GameEventMilestoneRewardGRSI> {};

}
