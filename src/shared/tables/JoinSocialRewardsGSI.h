#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/UserAction.h"

namespace tolvex {

// What following the game on a network gives.
struct JoinSocialRewardGRSI : GridRowStorageItem {
    DESCRIBED(JoinSocialRewardGRSI)

    UserAction SocialTypeAction{};
    ItemIdCounts Rewards;
};

class JoinSocialRewardsGSI : public IntStaticGSI<StorageKeyType::JoinSocialRewards, JoinSocialRewardGRSI> {};

}
