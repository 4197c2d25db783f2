#include "shared/messages/Rewards.h"

#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(DailyMilestonesRewardDTO) {
    d.Member(1, "MileStoneID", &DailyMilestonesRewardDTO::MileStoneID);
}

DESCRIBE(DailyRankingRewardDTO) {
    d.Member(1, "FighterId", &DailyRankingRewardDTO::FighterId)
        .Member(2, "Division", &DailyRankingRewardDTO::Division)
        .Member(3, "Rewards", &DailyRankingRewardDTO::Rewards);
}

DESCRIBE(CollectDailyMilestoneRewardRequest) {
    d.Base<BaseRequest>().Member(1, "MilestoneId", &CollectDailyMilestoneRewardRequest::MilestoneId);
}

DESCRIBE(CollectDailyMilestoneRewardResponse) {
    d.Base<BaseResponse>().Member(1, "BonusRewards", &CollectDailyMilestoneRewardResponse::BonusRewards, Optional);
}

DESCRIBE(GetDailyRankingRewardsRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetDailyRankingRewardsResponse) {
    d.Base<BaseResponse>()
        .Member(1, "ResetTime", &GetDailyRankingRewardsResponse::ResetTime)
        .Member(2, "RankingRewards", &GetDailyRankingRewardsResponse::RankingRewards);
}

DESCRIBE(CollectDailyRankingRewardRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(CollectDailyRankingRewardResponse) {
    d.Base<BaseResponse>()
        .Member(1, "ResetTime", &CollectDailyRankingRewardResponse::ResetTime)
        .Member(2, "CountableItems", &CollectDailyRankingRewardResponse::CountableItems, Optional);
}

DESCRIBE(GetDailyWebRewardRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetDailyWebRewardResponse) {
    d.Base<BaseResponse>().Member(1, "ClaimedRewardIds", &GetDailyWebRewardResponse::ClaimedRewardIds);
}

DESCRIBE(ClaimDailyWebRewardRequest) {
    d.Base<BaseRequest>().Member(1, "RewardId", &ClaimDailyWebRewardRequest::RewardId);
}

DESCRIBE(ClaimDailyWebRewardResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(RegisterCodeRewardRequest) {
    d.Base<BaseRequest>().Member(1, "Code", &RegisterCodeRewardRequest::Code);
}

DESCRIBE(RegisterCodeRewardResponse) {
    d.Base<BaseResponse>().Member(1, "Status", &RegisterCodeRewardResponse::Status);
}

DESCRIBE(ClaimCodeRewardRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(ClaimCodeRewardResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(RegisterPromotionRequest) {
    d.Base<BaseRequest>()
        .Member(1, "CampaignId", &RegisterPromotionRequest::CampaignId)
        .Member(2, "Code", &RegisterPromotionRequest::Code);
}

DESCRIBE(RegisterPromotionResponse) {
    d.Base<BaseResponse>().Member(1, "Result", &RegisterPromotionResponse::Result);
}

}
