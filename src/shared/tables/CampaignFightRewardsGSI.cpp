#include "shared/tables/CampaignFightRewardsGSI.h"

namespace tolvex {

DESCRIBE(CampaignFightRewardsGRSI) {
    d.Member(0, "Reward", &CampaignFightRewardsGRSI::Reward)
        .Member(1, "RewardCustomizationItems", &CampaignFightRewardsGRSI::RewardCustomizationItems);
}
GRID(CampaignFightRewardsGSI);

}
