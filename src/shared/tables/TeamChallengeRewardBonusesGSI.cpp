#include "shared/tables/TeamChallengeRewardBonusesGSI.h"

namespace tolvex {

DESCRIBE(TeamChallengeRewardBonusGRSI) {
    d.Member(0, "Stage", &TeamChallengeRewardBonusGRSI::Stage)
        .Member(1, "DamageRank", &TeamChallengeRewardBonusGRSI::DamageRank)
        .Member(2, "Reward", &TeamChallengeRewardBonusGRSI::Reward);
}
GRID(TeamChallengeRewardBonusesGSI);

}
