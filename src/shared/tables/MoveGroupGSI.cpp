/*
 * Describes a move group row with its penalty and skill id.
 */
#include "shared/tables/MoveGroupGSI.h"

namespace tolvex {

DESCRIBE(MoveGroupGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, FailedMoveInitiativePenalty);
    MEMBER(2, SkillId);
}
GRID(MoveGroupGSI);

}
