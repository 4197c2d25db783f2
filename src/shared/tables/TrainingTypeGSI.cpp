/*
 * Describes the kinds of training and finds the one that improves a skill.
 */
#include "shared/tables/TrainingTypeGSI.h"

#include "base/core/Errors.h"

namespace tolvex {

DESCRIBE(TrainingTypeGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, DurationInMinutes);
    MEMBER(2, SkillId);
}
// The grid has a member of its own besides its rows, so it needs a description too.
DESCRIBE(TrainingTypeGSI) {
    MEMBER(1, CompleteTrainingBaseItemId);
}
GRID(TrainingTypeGSI);

RowPointer<TrainingTypeGRSI> TrainingTypeGSI::GetGRSIBySkillId(std::uint8_t skillId) const {
    const auto row = First(&TrainingTypeGRSI::SkillId, skillId);
    if (!row) throw ArgumentError("skillId", "No training improves the skill " + std::to_string(skillId) + ".");
    return row;
}

}
