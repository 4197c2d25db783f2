#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// The make-up of a fighter who comes with an offer.
struct BonusFighterSetupGRSI : GridRowStorageItem {
    DESCRIBED(BonusFighterSetupGRSI)

    std::int32_t SkillPoints = 0;
    std::vector<std::int32_t> Assets; // how he looks
    std::int32_t BaseStatPoints = 0;

    void Override(const CohortOverrideGRSI& change);
};

class BonusFighterSetupGSI : public DynamicGSI<StorageKeyType::BonusFighterSetup, std::int16_t, BonusFighterSetupGRSI> {
public:
    // The one whom new players get.
    RowPointer<BonusFighterSetupGRSI> Offered() const {
        return First([](const BonusFighterSetupGRSI&) { return true; });
    }
};

}
