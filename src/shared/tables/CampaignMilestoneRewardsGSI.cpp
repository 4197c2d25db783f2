#include "shared/tables/CampaignMilestoneRewardsGSI.h"

namespace tolvex {

DESCRIBE(CampaignMilestoneRewardsGRSI) {
    d.Member(0, "Requirement", &CampaignMilestoneRewardsGRSI::Requirement)
        .Member(1, "Reward", &CampaignMilestoneRewardsGRSI::Reward)
        .Member(2, "RewardCustomizationItems", &CampaignMilestoneRewardsGRSI::RewardCustomizationItems);
}
GRID(CampaignMilestoneRewardsGSI);

}
