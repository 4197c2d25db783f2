#include "shared/tables/GameEventToplistRewardGSI.h"

#include "base/core/Text.h"

namespace tolvex {

DESCRIBE(GameEventToplistRewardGRSI) {
    d.Member(0, "EventId", &GameEventToplistRewardGRSI::EventId)
        .Member(1, "EventPartition", &GameEventToplistRewardGRSI::EventPartition)
        .Member(2, "Position", &GameEventToplistRewardGRSI::Position)
        .Member(3, "ItemContents", &GameEventToplistRewardGRSI::ItemContents)
        .Member(4, "AssetContents", &GameEventToplistRewardGRSI::AssetContents)
        .Member(5, "GymItemContents", &GameEventToplistRewardGRSI::GymItemContents)
        .Member(6, "UnlocksContents", &GameEventToplistRewardGRSI::UnlocksContents);
}
GRID(GameEventToplistRewardGSI);

bool GameEventToplistRewardGSI::HasToplist(int eventId) const {
    return First(&GameEventToplistRewardGRSI::EventId, eventId) != nullptr;
}

RowPointer<GameEventToplistRewardGRSI>
GameEventToplistRewardGSI::GetPositionReward(int eventId, std::string_view partition, int pos) const {
    const bool isDivided = First([&](const GameEventToplistRewardGRSI& row) {
                               return row.EventId == eventId && row.EventPartition == partition;
                           }) != nullptr;
    RowPointer<GameEventToplistRewardGRSI> bracket;
    for (const auto& [key, row] : Values()) {
        const bool belongs = isDivided ? row->EventPartition == partition : Text::IsBlank(row->EventPartition);
        if (row->EventId != eventId || !belongs || row->Position < pos) continue;
        if (!bracket || row->Position < bracket->Position) bracket = row;
    }
    return bracket ? bracket : std::make_shared<const GameEventToplistRewardGRSI>();
}

}
