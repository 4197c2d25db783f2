#include "shared/tables/TrainingTypeGSI.h"

namespace tolvex {

DESCRIBE(TrainingTypeGRSI) {
    d.Member(0, "LocKey", &TrainingTypeGRSI::LocKey)
        .Member(1, "DurationInMinutes", &TrainingTypeGRSI::DurationInMinutes)
        .Member(2, "SkillId", &TrainingTypeGRSI::SkillId);
}
DESCRIBE(TrainingTypeGSI) {
    d.Member(1, "CompleteTrainingBaseItemId", &TrainingTypeGSI::CompleteTrainingBaseItemId);
}
GRID(TrainingTypeGSI);

}
