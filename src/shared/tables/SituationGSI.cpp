/*
 * Describes fight situations and resolves their ids into rows of the group and move tables.
 */
#include "shared/tables/SituationGSI.h"

#include "shared/tables/MoveGSI.h"
#include "shared/tables/SituationGroupGSI.h"

namespace tolvex {

DESCRIBE(SituationGRSI) {
    MEMBER(0, NameEN);
    MEMBER(1, SituationGroupId);
    MEMBER(2, Submissive);
    MEMBER(3, SituationsAllowedMoveIds);
    MEMBER(4, TargetsAllowedMoveIds);
}
GRID(SituationGSI);

RowPointer<SituationGroupGRSI> SituationGRSI::SituationGroupGRSI() const {
    return GetGrid<SituationGroupGSI>()->Get(SituationGroupId);
}

// Walks the move table instead of the id list, so a repeated id gives one move and an id without a
// row is skipped.
std::vector<RowPointer<MoveGRSI>> SituationGRSI::SituationsAllowedMoveGSRIs() const {
    std::vector<RowPointer<MoveGRSI>> moves;
    for (const auto& [key, row] : GetGrid<MoveGSI>()->Values())
        if (std::ranges::find(SituationsAllowedMoveIds, key) != SituationsAllowedMoveIds.end()) moves.push_back(row);
    return moves;
}

}
