#pragma once

#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// Prices and reward of a fight in the arena.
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

    ItemIdCounts NextOpponentPrice;  // of another opponent
    std::int32_t RestingTime = 0;    // seconds
    ItemIdCounts CompleteRestingFee; // of ending the rest at once
};

}
