/*
 * Registers the members of the reward messages under fixed numbers: daily milestones, rankings,
 * web rewards, codes and promotions. Items.h is included here because the header only declares
 * CountableItemDTO, and the lists of it are described below.
 */
#include "shared/messages/Rewards.h"

#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(DailyMilestonesRewardDTO) {
    MEMBER(1, MileStoneID);
}

DESCRIBE(DailyRankingRewardDTO) {
    MEMBER(1, FighterId);
    MEMBER(2, Division);
    MEMBER(3, Rewards);
}

DESCRIBE(CollectDailyMilestoneRewardRequest, BaseRequest) {
    MEMBER(1, MilestoneId);
}

DESCRIBE(CollectDailyMilestoneRewardResponse, BaseResponse) {
    MEMBER(1, BonusRewards, Optional);
}

DESCRIBE(GetDailyRankingRewardsRequest, BaseRequest) {}

DESCRIBE(GetDailyRankingRewardsResponse, BaseResponse) {
    MEMBER(1, ResetTime);
    MEMBER(2, RankingRewards);
}

DESCRIBE(CollectDailyRankingRewardRequest, BaseRequest) {}

// ResetTime has number 1 here as in GetDailyRankingRewardsResponse, but number 2 holds the
// collected items instead of the rewards of each fighter, so the two responses cannot be read as
// one another.
DESCRIBE(CollectDailyRankingRewardResponse, BaseResponse) {
    MEMBER(1, ResetTime);
    MEMBER(2, CountableItems, Optional);
}

DESCRIBE(GetDailyWebRewardRequest, BaseRequest) {}

DESCRIBE(GetDailyWebRewardResponse, BaseResponse) {
    MEMBER(1, ClaimedRewardIds);
}

DESCRIBE(ClaimDailyWebRewardRequest, BaseRequest) {
    MEMBER(1, RewardId);
}

DESCRIBE(ClaimDailyWebRewardResponse, BaseResponse) {}

DESCRIBE(RegisterCodeRewardRequest, BaseRequest) {
    MEMBER(1, Code);
}

DESCRIBE(RegisterCodeRewardResponse, BaseResponse) {
    MEMBER(1, Status);
}

DESCRIBE(ClaimCodeRewardRequest, BaseRequest) {}

DESCRIBE(ClaimCodeRewardResponse, BaseResponse) {}

// Code is number 2 here, after CampaignId, but number 1 in RegisterCodeRewardRequest.
DESCRIBE(RegisterPromotionRequest, BaseRequest) {
    MEMBER(1, CampaignId);
    MEMBER(2, Code);
}

DESCRIBE(RegisterPromotionResponse, BaseResponse) {
    MEMBER(1, Result);
}

}
