#include "shared/tables/GameEventMilestoneRewardGSI.h"

namespace tolvex {

DESCRIBE(GameEventMilestoneRewardGRSI) {
    d.Member(0, "EventId", &GameEventMilestoneRewardGRSI::EventId)
        .Member(1, "EventPartition", &GameEventMilestoneRewardGRSI::EventPartition)
        .Member(2, "Milestone", &GameEventMilestoneRewardGRSI::Milestone)
        .Member(3, "Requirement", &GameEventMilestoneRewardGRSI::Requirement)
        .Member(4, "ItemContents", &GameEventMilestoneRewardGRSI::ItemContents)
        .Member(5, "PremiumItemContents", &GameEventMilestoneRewardGRSI::PremiumItemContents)
        .Member(6, "PremiumAssetContents", &GameEventMilestoneRewardGRSI::PremiumAssetContents);
}
GRID(GameEventMilestoneRewardGSI);

}
