#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// What the places of an event's ranking earn, from the place after the bracket before.
struct GameEventToplistRewardGRSI : GridRowStorageItem {
    DESCRIBED(GameEventToplistRewardGRSI)

    std::int32_t EventId = 0;
    std::string EventPartition; // blank for the whole event
    std::int32_t Position = 0;  // the last one of the bracket
    ItemIdCounts ItemContents;
    std::vector<std::int32_t> AssetContents;
    std::vector<std::int32_t> GymItemContents;
    std::vector<std::int32_t> UnlocksContents;
};

class GameEventToplistRewardGSI
    : public DynamicGSI<StorageKeyType::GameEventToplistRewards, std::int32_t, GameEventToplistRewardGRSI> {
public:
    bool HasToplist(int eventId) const;
    // The bracket that covers a place, of the partition or else of the whole event; an empty row beyond the last one.
    RowPointer<GameEventToplistRewardGRSI> GetPositionReward(int eventId, std::string_view partition, int pos) const;
};

}
