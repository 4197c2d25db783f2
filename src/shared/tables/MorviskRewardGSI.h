#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// What a completed survey pays.
struct MorviskRewardGRSI : GridRowStorageItem {
    DESCRIBED(MorviskRewardGRSI)

    std::string MorviskId; // the partner's own name for it
    ItemIdCounts Reward;
};

class MorviskRewardGSI : public IntStaticGSI<StorageKeyType::MorviskReward, MorviskRewardGRSI> {};

}
