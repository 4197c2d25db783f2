#include "shared/tables/SituationGSI.h"

#include "shared/tables/MoveGSI.h"
#include "shared/tables/SituationGroupGSI.h"

namespace tolvex {

DESCRIBE(SituationGRSI) {
    d.Member(0, "NameEN", &SituationGRSI::NameEN)
        .Member(1, "SituationGroupId", &SituationGRSI::SituationGroupId)
        .Member(2, "Submissive", &SituationGRSI::Submissive)
        .Member(3, "SituationsAllowedMoveIds", &SituationGRSI::SituationsAllowedMoveIds)
        .Member(4, "TargetsAllowedMoveIds", &SituationGRSI::TargetsAllowedMoveIds);
}
GRID(SituationGSI);

RowPointer<SituationGroupGRSI> SituationGRSI::SituationGroupGRSI() const {
    return GetGrid<SituationGroupGSI>()->Get(SituationGroupId);
}

std::vector<RowPointer<MoveGRSI>> SituationGRSI::SituationsAllowedMoveGSRIs() const {
    std::vector<RowPointer<MoveGRSI>> moves;
    for (const auto& [key, row] : GetGrid<MoveGSI>()->Values())
        if (std::ranges::find(SituationsAllowedMoveIds, key) != SituationsAllowedMoveIds.end()) moves.push_back(row);
    return moves;
}

}
