#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// The reward for a range of places in an event's ranking. The range starts after the previous row's position.
struct GameEventToplistRewardGRSI : GridRowStorageItem {
    DESCRIBED(GameEventToplistRewardGRSI)

    std::int32_t EventId = 0;
    std::string EventPartition; // blank for the whole event
    std::int32_t Position = 0;  // the last place of the range
    ItemIdCounts ItemContents;
    std::vector<std::int32_t> AssetContents;
    std::vector<std::int32_t> GymItemContents;
    std::vector<std::int32_t> UnlocksContents;
};

class GameEventToplistRewardGSI
    : public DynamicGSI<StorageKeyType::GameEventToplistRewards, std::int32_t, GameEventToplistRewardGRSI> {
public:
    bool HasToplist(int eventId) const;
    // The reward for a place, from the partition or else from the whole event; an empty row beyond the last range.
    RowPointer<GameEventToplistRewardGRSI> GetPositionReward(int eventId, std::string_view partition, int pos) const;
};

}
