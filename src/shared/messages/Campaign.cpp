#include "shared/messages/Campaign.h"

#include "shared/messages/Fights.h"
#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(CampaignFighter2SimpleDTO) {
    d.Base<FighterSimpleDTO>()
        .Member(25, "Defeated", &CampaignFighter2SimpleDTO::Defeated)
        .Member(26, "Stage", &CampaignFighter2SimpleDTO::Stage)
        .Member(27, "Weightclass", &CampaignFighter2SimpleDTO::Weightclass);
}

DESCRIBE(CampaignProgressRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(CampaignProgressResponse) {
    d.Base<BaseResponse>()
        .Member(1, "Fighters", &CampaignProgressResponse::Fighters)
        .Member(2, "AvilableMilestones", &CampaignProgressResponse::AvilableMilestones)
        .Member(3, "AvilableStageRewards", &CampaignProgressResponse::AvilableStageRewards)
        .Member(4, "AvailableWeightClassMilestones", &CampaignProgressResponse::AvailableWeightClassMilestones,
                Optional);
}

DESCRIBE(CampaignStageProgressRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(CampaignStageProgressResponse) {
    d.Base<BaseResponse>().Member(1, "Fighters", &CampaignStageProgressResponse::Fighters);
}

DESCRIBE(CampaignFightRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterId", &CampaignFightRequest::FighterId)
        .Member(2, "OpponentId", &CampaignFightRequest::OpponentId, Optional)
        .Member(3, "Tactics", &CampaignFightRequest::Tactics, Optional);
}

DESCRIBE(CampaignFightResponse) {
    d.Base<BaseResponse>()
        .Member(1, "CountableItems", &CampaignFightResponse::CountableItems, Optional)
        .Member(2, "Fight", &CampaignFightResponse::Fight);
}

DESCRIBE(CollectCampaignMilestoneRewardRequest) {
    d.Base<BaseRequest>()
        .Member(1, "MilestoneId", &CollectCampaignMilestoneRewardRequest::MilestoneId)
        .Member(2, "Weightclass", &CollectCampaignMilestoneRewardRequest::Weightclass, Optional);
}

DESCRIBE(CollectCampaignMilestoneRewardResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(CollectCampaignStageRewardRequest) {
    d.Base<BaseRequest>().Member(1, "Stage", &CollectCampaignStageRewardRequest::Stage);
}

DESCRIBE(CollectCampaignStageRewardResponse) {
    d.Base<BaseResponse>();
}

}
