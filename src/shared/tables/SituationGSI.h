#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// Where a fight stands, and the moves that are possible then.
struct SituationGRSI : GridRowStorageItem {
    DESCRIBED(SituationGRSI)

    std::string NameEN;
    std::uint8_t SituationGroupId = 0;
    bool Submissive = false;
    std::vector<std::uint8_t> SituationsAllowedMoveIds; // to the attacker
    std::vector<std::uint8_t> TargetsAllowedMoveIds;    // to his target
};

class SituationGSI : public ByteStaticGSI<StorageKeyType::Situations, SituationGRSI> {};

}
