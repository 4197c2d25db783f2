#include "shared/tables/JoinSocialRewardsGSI.h"

namespace tolvex {

DESCRIBE(JoinSocialRewardGRSI) {
    d.Member(0, "SocialTypeAction", &JoinSocialRewardGRSI::SocialTypeAction)
        .Member(1, "Rewards", &JoinSocialRewardGRSI::Rewards);
}
GRID(JoinSocialRewardsGSI);

}
