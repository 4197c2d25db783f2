#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// The weight of a kind of progress in the manager score.
struct ManagerScoreFactorsGRSI : GridRowStorageItem {
    DESCRIBED(ManagerScoreFactorsGRSI)

    std::string LocKey;
    std::int32_t Points = 0;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }
};

class ManagerScoreFactorsGSI : public ByteStaticGSI<StorageKeyType::ManagerScoreFactors, ManagerScoreFactorsGRSI> {};

}
