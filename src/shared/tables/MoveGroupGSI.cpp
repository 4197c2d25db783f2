#include "shared/tables/MoveGroupGSI.h"

namespace tolvex {

DESCRIBE(MoveGroupGRSI) {
    d.Member(0, "LocKey", &MoveGroupGRSI::LocKey)
        .Member(1, "FailedMoveInitiativePenalty", &MoveGroupGRSI::FailedMoveInitiativePenalty)
        .Member(2, "SkillId", &MoveGroupGRSI::SkillId);
}
GRID(MoveGroupGSI);

}
