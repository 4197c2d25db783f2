/*
 * Describes the steps of reward tracks and picks a season's premium piece.
 */
#include "shared/tables/GameEventMilestoneRewardGSI.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(GameEventMilestoneRewardGRSI) {
    MEMBER(0, EventId);
    MEMBER(1, EventPartition);
    MEMBER(2, Milestone);
    MEMBER(3, Requirement);
    MEMBER(4, ItemContents);
    MEMBER(5, PremiumItemContents);
    MEMBER(6, PremiumAssetContents);
}
GRID(GameEventMilestoneRewardGSI);

std::vector<std::int32_t> GameEventMilestoneRewardGRSI::PremiumClothesOf(std::int32_t season) const {
    // Also keeps the modulo below from dividing by 0.
    if (PremiumAssetContents.empty()) return {};
    // With 3 pieces, seasons 1 to 4 give indexes 0, 1, 2 and 0; seasons below 1 count as 1.
    return {PremiumAssetContents[static_cast<std::size_t>(std::max(season - 1, 0)) % PremiumAssetContents.size()]};
}

}
