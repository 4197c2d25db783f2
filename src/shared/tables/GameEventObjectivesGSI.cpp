#include "shared/tables/GameEventObjectivesGSI.h"

namespace tolvex {

DESCRIBE(GameEventObjectivesGRSI) {
    d.Member(0, "LocKey", &GameEventObjectivesGRSI::LocKey)
        .Member(1, "TaskId", &GameEventObjectivesGRSI::TaskId)
        .Member(2, "Input", &GameEventObjectivesGRSI::Input)
        .Member(3, "Points", &GameEventObjectivesGRSI::Points);
}
GRID(GameEventObjectivesGSI);

}
