#include "shared/messages/TeamChallenge.h"

namespace tolvex {

DESCRIBE(TeamChallengeFighterDTO) {
    d.Base<FighterSimpleDTO>()
        .Member(50, "StorageId", &TeamChallengeFighterDTO::StorageId)
        .Member(51, "Slot", &TeamChallengeFighterDTO::Slot)
        .Member(52, "Health", &TeamChallengeFighterDTO::Health)
        .Member(53, "RewardAvailable", &TeamChallengeFighterDTO::RewardAvailable)
        .Member(54, "IsForOthers", &TeamChallengeFighterDTO::IsForOthers, Optional);
}

DESCRIBE(GetTeamChallengeProgressRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetTeamChallengeProgressResponse) {
    d.Base<BaseResponse>()
        .Member(1, "Fighters", &GetTeamChallengeProgressResponse::Fighters)
        .Member(2, "Attempts", &GetTeamChallengeProgressResponse::Attempts, Optional)
        .Member(3, "FightAvailable", &GetTeamChallengeProgressResponse::FightAvailable)
        .Member(4, "ExcludedUsers", &GetTeamChallengeProgressResponse::ExcludedUsers);
}

DESCRIBE(ClaimTeamChallengeRewardRequest) {
    d.Base<BaseRequest>().Member(1, "FighterId", &ClaimTeamChallengeRewardRequest::FighterId, Optional);
}

DESCRIBE(ClaimTeamChallengeRewardResponse) {
    d.Base<BaseResponse>();
}

}
