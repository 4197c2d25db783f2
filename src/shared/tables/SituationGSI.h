#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/SituationGroup.h"

namespace tolvex {

struct MoveGRSI;
struct SituationGroupGRSI;

// A situation in a fight, and its possible moves.
struct SituationGRSI : GridRowStorageItem {
    DESCRIBED(SituationGRSI)

    std::string NameEN;
    std::uint8_t SituationGroupId = 0;
    bool Submissive = false;
    std::vector<std::uint8_t> SituationsAllowedMoveIds; // moves of the attacker
    std::vector<std::uint8_t> TargetsAllowedMoveIds;    // moves that can be used against the target

    tolvex::SituationGroup SituationGroup() const { return static_cast<tolvex::SituationGroup>(SituationGroupId); }
    RowPointer<tolvex::SituationGroupGRSI> SituationGroupGRSI() const;
    // In the order of the moves.
    std::vector<RowPointer<MoveGRSI>> SituationsAllowedMoveGSRIs() const;
};

class SituationGSI : public ByteStaticGSI<StorageKeyType::Situations, SituationGRSI> {
public:
    static constexpr std::uint8_t DefaultSituationId = 1;
};

}
