#include "shared/tables/SituationGSI.h"

namespace tolvex {

DESCRIBE(SituationGRSI) {
    d.Member(0, "NameEN", &SituationGRSI::NameEN)
        .Member(1, "SituationGroupId", &SituationGRSI::SituationGroupId)
        .Member(2, "Submissive", &SituationGRSI::Submissive)
        .Member(3, "SituationsAllowedMoveIds", &SituationGRSI::SituationsAllowedMoveIds)
        .Member(4, "TargetsAllowedMoveIds", &SituationGRSI::TargetsAllowedMoveIds);
}
GRID(SituationGSI);

}
