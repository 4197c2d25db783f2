/*
 * Carries the requests that show and collect rewards, and their answers. Rankings and web rewards
 * have one pair of messages to look up the state and another to collect. Codes take two steps as
 * well, first registering and then claiming, while a promotion is done with a single request.
 * Items won are returned as lists of CountableItemDTO.
 */
#pragma once

#include "shared/enums/CodeRewardStatus.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex {

/* Declared only, which keeps Items.h out of this header. Code that works with the elements of the
   lists must include the full type itself. */
struct CountableItemDTO;

struct DailyMilestonesRewardDTO {
    std::int32_t MileStoneID = 0;

    DESCRIBED(DailyMilestonesRewardDTO)
};

struct DailyRankingRewardDTO {
    std::int64_t FighterId = 0;
    std::int64_t Division = 0;
    RecordList<CountableItemDTO> Rewards;

    DESCRIBED(DailyRankingRewardDTO)
};

struct CollectDailyMilestoneRewardRequest : BaseRequest {
    /* Narrower than MileStoneID above, which is an int32; an id must not exceed 32,767 to fit. */
    std::int16_t MilestoneId = 0;

    DESCRIBED(CollectDailyMilestoneRewardRequest)
};

struct CollectDailyMilestoneRewardResponse : BaseResponse {
    RecordList<CountableItemDTO> BonusRewards;

    DESCRIBED(CollectDailyMilestoneRewardResponse)
};

struct GetDailyRankingRewardsRequest : BaseRequest {
    DESCRIBED(GetDailyRankingRewardsRequest)
};

struct GetDailyRankingRewardsResponse : BaseResponse {
    /* Sent again by CollectDailyRankingRewardResponse, so a receiver can renew its copy after
       collecting without another lookup. */
    std::int32_t ResetTime = 0;
    RecordList<DailyRankingRewardDTO> RankingRewards;

    DESCRIBED(GetDailyRankingRewardsResponse)
};

struct CollectDailyRankingRewardRequest : BaseRequest {
    DESCRIBED(CollectDailyRankingRewardRequest)
};

struct CollectDailyRankingRewardResponse : BaseResponse {
    std::int32_t ResetTime = 0;
    RecordList<CountableItemDTO> CountableItems;

    DESCRIBED(CollectDailyRankingRewardResponse)
};

struct GetDailyWebRewardRequest : BaseRequest {
    DESCRIBED(GetDailyWebRewardRequest)
};

struct GetDailyWebRewardResponse : BaseResponse {
    /* Holds ids of the same type as RewardId in ClaimDailyWebRewardRequest, so a reward can be
       looked up here before it is claimed. */
    std::vector<std::int32_t> ClaimedRewardIds;

    DESCRIBED(GetDailyWebRewardResponse)
};

struct ClaimDailyWebRewardRequest : BaseRequest {
    std::int32_t RewardId = 0;

    DESCRIBED(ClaimDailyWebRewardRequest)
};

struct ClaimDailyWebRewardResponse : BaseResponse {
    DESCRIBED(ClaimDailyWebRewardResponse)
};

struct RegisterCodeRewardRequest : BaseRequest {
    std::string Code;

    DESCRIBED(RegisterCodeRewardRequest)
};

struct RegisterCodeRewardResponse : BaseResponse {
    CodeRewardStatus Status{};

    DESCRIBED(RegisterCodeRewardResponse)
};

/* Adds no code of its own; the text is sent only with RegisterCodeRewardRequest, which therefore
   has to come first. */
struct ClaimCodeRewardRequest : BaseRequest {
    DESCRIBED(ClaimCodeRewardRequest)
};

struct ClaimCodeRewardResponse : BaseResponse {
    DESCRIBED(ClaimCodeRewardResponse)
};

struct RegisterPromotionRequest : BaseRequest {
    std::int32_t CampaignId = 0;
    std::string Code;

    DESCRIBED(RegisterPromotionRequest)
};

struct RegisterPromotionResponse : BaseResponse {
    /* A plain yes or no, unlike the CodeRewardStatus that answers a reward code. */
    bool Result = false;

    DESCRIBED(RegisterPromotionResponse)
};

}
