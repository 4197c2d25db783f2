/*
 * Describes the messages of the team challenge; the boss record adds its members to those of
 * FighterSimpleDTO.
 */
#include "shared/messages/TeamChallenge.h"

namespace tolvex {

DESCRIBE(TeamChallengeFighterDTO, FighterSimpleDTO) {
    // The numbers start at 50 instead of 1 because the record extends FighterSimpleDTO; a new
    // member must not reuse a number of that base.
    MEMBER(50, StorageId);
    MEMBER(51, Slot);
    MEMBER(52, Health);
    MEMBER(53, RewardAvailable);
    MEMBER(54, IsForOthers, Optional);
}

DESCRIBE(GetTeamChallengeProgressRequest, BaseRequest) {}

DESCRIBE(GetTeamChallengeProgressResponse, BaseResponse) {
    MEMBER(1, Fighters);
    MEMBER(2, Attempts, Optional);
    MEMBER(3, FightAvailable);
    MEMBER(4, ExcludedUsers);
}

DESCRIBE(ClaimTeamChallengeRewardRequest, BaseRequest) {
    MEMBER(1, FighterId, Optional);
}

DESCRIBE(ClaimTeamChallengeRewardResponse, BaseResponse) {}

}
