#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// The prices and the reward of an arena fight.
struct QuickFightGRSI : GridRowStorageItem {
    DESCRIBED(QuickFightGRSI)

    std::string NameEN;
    ItemIdCounts Price; // of a rematch
    ItemIdCounts Reward;

    ItemIdCounts GetScaledRewards(const Cohorts& cohorts) const;
};

class QuickFightGSI : public ByteStaticGSI<StorageKeyType::QuickFight, QuickFightGRSI> {
public:
    DESCRIBED(QuickFightGSI)

    ItemIdCounts NextOpponentPrice;  // price of another opponent
    std::int32_t RestingTime = 0;    // seconds
    ItemIdCounts CompleteRestingFee; // price of ending the rest early
};

}
