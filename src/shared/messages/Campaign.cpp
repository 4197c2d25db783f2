/*
 * Binds the campaign messages to their numeric codes. The fighter type extends the description of
 * FighterSimpleDTO, and the other types extend a request or response base.
 */
#include "shared/messages/Campaign.h"

#include "shared/messages/Fights.h"
#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(CampaignFighter2SimpleDTO, FighterSimpleDTO) {
    // These members belong to the same record as the inherited ones, so their codes continue at 25
    // and must not repeat a code of FighterSimpleDTO.
    MEMBER(25, Defeated);
    MEMBER(26, Stage);
    MEMBER(27, Weightclass);
}

DESCRIBE(CampaignProgressRequest, BaseRequest) {}

DESCRIBE(CampaignProgressResponse, BaseResponse) {
    MEMBER(1, Fighters);
    MEMBER(2, AvilableMilestones);
    MEMBER(3, AvilableStageRewards);
    MEMBER(4, AvailableWeightClassMilestones, Optional);
}

DESCRIBE(CampaignStageProgressRequest, BaseRequest) {}

DESCRIBE(CampaignStageProgressResponse, BaseResponse) {
    MEMBER(1, Fighters);
}

DESCRIBE(CampaignFightRequest, BaseRequest) {
    MEMBER(1, FighterId);
    MEMBER(2, OpponentId, Optional);
    MEMBER(3, Tactics, Optional);
}

DESCRIBE(CampaignFightResponse, BaseResponse) {
    MEMBER(1, CountableItems, Optional);
    MEMBER(2, Fight);
}

DESCRIBE(CollectCampaignMilestoneRewardRequest, BaseRequest) {
    MEMBER(1, MilestoneId);
    // Weightclass is a plain byte, so leaving it out cannot be told from 0 once it has been read.
    MEMBER(2, Weightclass, Optional);
}

DESCRIBE(CollectCampaignMilestoneRewardResponse, BaseResponse) {}

DESCRIBE(CollectCampaignStageRewardRequest, BaseRequest) {
    MEMBER(1, Stage);
}

DESCRIBE(CollectCampaignStageRewardResponse, BaseResponse) {}

}
