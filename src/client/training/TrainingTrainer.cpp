/*
 * Joins a trainer with the row of its tier and works out how far, and by how many points, it can
 * teach a skill. HiredFor collects the candidates, and the limits are then calculated for
 * whichever skill is passed in.
 */
#include "client/training/TrainingTrainer.h"

#include "client/gym/Gym.h"
#include "client/training/TrainingSkill.h"
#include "shared/data/Storage.h"
#include "shared/rules/TrainingHelper.h"

#include <algorithm>

namespace tolvex {

// The tier lookup calls Row(), which reads the trainer member, so trainer must stay declared
// before tier.
TrainingTrainer::TrainingTrainer(TrainerPointer trainer)
    : trainer(std::move(trainer)),
      tier(Storage::GetGrid<TrainerTiersGSI>()->First(&TrainerTierGRSI::Tier, std::int16_t{Row().Tier})) {}

std::vector<TrainingTrainer> TrainingTrainer::HiredFor(const TrainingSkill& skill) {
    std::vector<TrainingTrainer> hired;
    for (const auto& [id, trainer] : Gym::Current()->HiredTrainers()) {
        const auto& taught = trainer->WrappedGrsi()->TrainingTypeIds;
        if (std::ranges::find(taught, skill.SkillID()) != taught.end()) hired.emplace_back(trainer);
    }
    return hired;
}

std::int32_t TrainingTrainer::GetMaxCapForSkill(const TrainingSkill& skill) const {
    const std::int16_t* const cap = Row().TrainingSkillIdPoint.Find(skill.SkillID());
    return cap ? *cap : 0;
}

std::int32_t TrainingTrainer::GetPointsAdded(const TrainingSkill& skill) const {
    const std::int32_t points = skill.CurrentSkillPoints();
    // The smallest limit wins: with 10 points per training, a skill at 95, a trainer's cap of 100
    // and a fighter's cap of 97, the gain is min(10, 5, 2) = 2. Points above a cap give 0, not a
    // loss.
    return std::min({Row().TrainingPoints + TrainingHelper::GetSkillBonus(tier->SkillBonus, points),
                     std::max(GetMaxCapForSkill(skill) - points, 0), std::max(skill.MaxCap() - points, 0)});
}

bool TrainingTrainer::IsUsable(const TrainingSkill& skill) const {
    return IsAvailable() && skill.CurrentSkillPoints() < GetMaxCapForSkill(skill);
}

}
