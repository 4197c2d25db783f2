#include "shared/tables/GameEventMilestoneRewardGSI.h"

#include <algorithm>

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

std::vector<std::int32_t> GameEventMilestoneRewardGRSI::PremiumClothesOf(std::int32_t season) const {
    if (PremiumAssetContents.empty()) return {};
    return {PremiumAssetContents[static_cast<std::size_t>(std::max(season - 1, 0)) % PremiumAssetContents.size()]};
}

}
