/*
 * Describes the ranking rewards and finds the row that covers a place.
 */
#include "shared/tables/GameEventToplistRewardGSI.h"

#include "base/core/Text.h"

namespace tolvex {

DESCRIBE(GameEventToplistRewardGRSI) {
    MEMBER(0, EventId);
    MEMBER(1, EventPartition);
    MEMBER(2, Position);
    MEMBER(3, ItemContents);
    MEMBER(4, AssetContents);
    MEMBER(5, GymItemContents);
    MEMBER(6, UnlocksContents);
}
GRID(GameEventToplistRewardGSI);

bool GameEventToplistRewardGSI::HasToplist(int eventId) const {
    return First(&GameEventToplistRewardGRSI::EventId, eventId) != nullptr;
}

RowPointer<GameEventToplistRewardGRSI>
GameEventToplistRewardGSI::GetPositionReward(int eventId, std::string_view partition, int pos) const {
    // A single row for the partition shuts out the rows for the whole event, even for places
    // beyond the partition's last range.
    const bool isDivided = First([&](const GameEventToplistRewardGRSI& row) {
                               return row.EventId == eventId && row.EventPartition == partition;
                           }) != nullptr;
    RowPointer<GameEventToplistRewardGRSI> bracket;
    for (const auto& [key, row] : Values()) {
        const bool belongs = isDivided ? row->EventPartition == partition : Text::IsBlank(row->EventPartition);
        if (row->EventId != eventId || !belongs || row->Position < pos) continue;
        // Keeps the smallest position that still covers the place, whatever the order of the rows.
        // With positions 1, 3 and 10, place 2 gets the row of 3 and place 11 gets none.
        if (!bracket || row->Position < bracket->Position) bracket = row;
    }
    // Never null, so callers can read the contents without a check.
    return bracket ? bracket : std::make_shared<const GameEventToplistRewardGRSI>();
}

}
