#include "shared/tables/CampaignStageRewardsGSI.h"

namespace tolvex {

DESCRIBE(CampaignStageRewardsGRSI) {
    d.Member(0, "Reward", &CampaignStageRewardsGRSI::Reward)
        .Member(1, "RewardCustomizationItems", &CampaignStageRewardsGRSI::RewardCustomizationItems);
}
GRID(CampaignStageRewardsGSI);

}
