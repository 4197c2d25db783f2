#include "shared/tables/GameEventToplistRewardGSI.h"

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

}
