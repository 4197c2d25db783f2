#include "shared/tables/TrainingCostGSI.h"

namespace tolvex {

DESCRIBE(TrainingCostGRSI) {
    d.Member(0, "Skillpoints", &TrainingCostGRSI::Skillpoints)
        .Member(1, "StaminaCost", &TrainingCostGRSI::StaminaCost)
        .Member(2, "TrainingTime", &TrainingCostGRSI::TrainingTime);
}
GRID(TrainingCostGSI);

}
