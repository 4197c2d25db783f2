#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/UserAction.h"

namespace tolvex {

// The reward for following the game on a social network.
struct JoinSocialRewardGRSI : GridRowStorageItem {
    DESCRIBED(JoinSocialRewardGRSI)

    UserAction SocialTypeAction{};
    ItemIdCounts Rewards;

    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;
};

class JoinSocialRewardsGSI : public IntStaticGSI<StorageKeyType::JoinSocialRewards, JoinSocialRewardGRSI> {};

}
