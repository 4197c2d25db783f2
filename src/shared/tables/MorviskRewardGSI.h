#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// The reward for a completed survey.
struct MorviskRewardGRSI : GridRowStorageItem {
    DESCRIBED(MorviskRewardGRSI)

    std::string MorviskId; // the partner's id for the survey
    ItemIdCounts Reward;
};

class MorviskRewardGSI : public IntStaticGSI<StorageKeyType::MorviskReward, MorviskRewardGRSI> {};

}
