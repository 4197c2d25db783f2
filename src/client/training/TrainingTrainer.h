#pragma once

#include "client/gym/Trainer.h"
#include "shared/tables/TrainerTiersGSI.h"

#include <vector>

namespace tolvex {

class TrainingSkill;

// A trainer in a selection: already hired, or available for a price.
class TrainingTrainer {
public:
    explicit TrainingTrainer(TrainerPointer trainer);

    // The gym's trainers who teach a skill.
    static std::vector<TrainingTrainer> HiredFor(const TrainingSkill& skill);

    std::int16_t StorageID() const { return trainer->ID(); }
    Trainer& Person() const { return *trainer; }
    const TrainerGRSI& Row() const { return *trainer->WrappedGrsi(); }
    std::string Name() const { return Row().Name(); }
    std::int32_t Tier() const { return Row().Tier; }
    const TrainerTierGRSI& TierRow() const { return *tier; }
    // 0 for a skill that the trainer doesn't teach.
    std::int32_t GetMaxCapForSkill(const TrainingSkill& skill) const;
    std::int32_t GetPointsAdded(const TrainingSkill& skill) const;

    bool IsOwned() const { return trainer->IsHired(); }
    bool IsBusy() const { return trainer->IsTraining(); }
    bool IsAvailable() const { return IsOwned() && !IsBusy(); }
    bool IsUsable(const TrainingSkill& skill) const;

private:
    TrainerPointer trainer;
    RowPointer<TrainerTierGRSI> tier;
};

}
