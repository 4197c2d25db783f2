#include "shared/tables/TrainingTypeGSI.h"

#include "base/core/Errors.h"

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

RowPointer<TrainingTypeGRSI> TrainingTypeGSI::GetGRSIBySkillId(std::uint8_t skillId) const {
    const auto row = First(&TrainingTypeGRSI::SkillId, skillId);
    if (!row) throw ArgumentError("skillId", "No training improves the skill " + std::to_string(skillId) + ".");
    return row;
}

}
