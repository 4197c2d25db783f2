/*
 * Reports how far a team has come against its bosses and lets a player claim the reward for one of
 * them. The progress response lists the bosses, and their RewardAvailable and IsForOthers tell how
 * each stands for the player.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/messages/FighterRecords.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <vector>

namespace tolvex {

// A boss that a whole team fights.
struct TeamChallengeFighterDTO : FighterSimpleDTO {
    std::int32_t StorageId = 0;
    std::uint8_t Slot = 0;
    // The total is the sum of the values: 120.5 and 79.5 from two members make 200.
    OrderedMap<std::int64_t, double> Health; // the damage by each member, by user id
    bool RewardAvailable = false;
    bool IsForOthers = false; // beaten before the player joined the team

    DESCRIBED(TeamChallengeFighterDTO)
};

struct GetTeamChallengeProgressRequest : BaseRequest {
    DESCRIBED(GetTeamChallengeProgressRequest)
};

struct GetTeamChallengeProgressResponse : BaseResponse {
    RecordList<TeamChallengeFighterDTO> Fighters;
    // Marked Optional, yet a plain number, so a missing value reads as 0 attempts.
    std::int32_t Attempts = 0;
    bool FightAvailable = false;
    std::vector<std::int64_t> ExcludedUsers;

    DESCRIBED(GetTeamChallengeProgressResponse)
};

struct ClaimTeamChallengeRewardRequest : BaseRequest {
    std::int64_t FighterId = 0;

    DESCRIBED(ClaimTeamChallengeRewardRequest)
};

struct ClaimTeamChallengeRewardResponse : BaseResponse {
    DESCRIBED(ClaimTeamChallengeRewardResponse)
};

}
