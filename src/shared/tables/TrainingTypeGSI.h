#pragma once

#include "shared/data/GridKinds.h"

namespace tolvex {

// A kind of training.
struct TrainingTypeGRSI : GridRowStorageItem {
    DESCRIBED(TrainingTypeGRSI)

    std::string LocKey;
    std::int16_t DurationInMinutes = 0;
    std::uint8_t SkillId = 0;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string ShortName() const { return Localise(LocKey, "ShortName"); }
};

class TrainingTypeGSI : public ByteStaticGSI<StorageKeyType::TrainingTypes, TrainingTypeGRSI> {
public:
    DESCRIBED(TrainingTypeGSI)

    std::int16_t CompleteTrainingBaseItemId = 0; // the item that pays for completing trainings at once

    // Throws when no training exists for the skill.
    RowPointer<TrainingTypeGRSI> GetGRSIBySkillId(std::uint8_t skillId) const;
};

}
