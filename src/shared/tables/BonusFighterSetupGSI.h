#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// The configuration of a fighter who is part of an offer.
struct BonusFighterSetupGRSI : GridRowStorageItem {
    DESCRIBED(BonusFighterSetupGRSI)

    std::int32_t SkillPoints = 0;
    std::vector<std::int32_t> Assets; // the fighter's appearance
    std::int32_t BaseStatPoints = 0;

    void Override(const CohortOverrideGRSI& change);
};

class BonusFighterSetupGSI : public DynamicGSI<StorageKeyType::BonusFighterSetup, std::int16_t, BonusFighterSetupGRSI> {
public:
    // The fighter for new players.
    RowPointer<BonusFighterSetupGRSI> Offered() const {
        return First([](const BonusFighterSetupGRSI&) { return true; });
    }
};

}
