/*
 * Describes the row that links a task to its points.
 */
#include "shared/tables/GameEventObjectivesGSI.h"

namespace tolvex {

DESCRIBE(GameEventObjectivesGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, TaskId);
    MEMBER(2, Input);
    MEMBER(3, Points);
}
GRID(GameEventObjectivesGSI);

}
