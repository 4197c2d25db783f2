#pragma once

#include "base/core/OrderedMap.h"
#include "shared/data/ItemIdCount.h"
#include "shared/tables/EquipmentTierGSI.h"
#include "shared/tables/TrainerGSI.h"
#include "shared/tables/TrainerTiersGSI.h"
#include "shared/tables/TrainingTypeGSI.h"

#include <map>

namespace tolvex {

// How long trainings last, what they bring and what finishing them at once costs. Several equal trainings may be queued
// together; moments are CustomDate seconds.
class TrainingHelper {
public:
    static std::int32_t GetRemainigTrainingsInQueue(std::int32_t multiplier, std::int32_t createdAt,
                                                    std::int32_t finishesAt);
    static bool IsTrainingFinished(std::int32_t finishTime);

    // Gym items shorten a training by so many percent.
    static double TrainingTimeInMinutes(double trainingTimeInMinutes, std::uint8_t itemReducePercent,
                                        double trainerDurationInMinutes);
    static double TrainingTimeInSeconds(double trainingTimeInMinutes, std::uint8_t itemReducePercent,
                                        double trainerDurationInMinutes);
    static std::int32_t TrainingFinishAt(std::int32_t trainingStarted, double trainingTimeInMinutes,
                                         std::uint8_t itemReducePercent, double trainerDurationInMinutes);

    // The price of finishing a whole queue now.
    static ItemIdCount GetTrainingSpendItem(const TrainingTypeGSI& types, std::int32_t multiplier,
                                            std::int32_t createdAt, std::int32_t finishesAt, const Cohorts& cohorts);

    // So many trainings can be planned in a row, with the places that the player's VIP level adds.
    static std::int32_t LongestQueue(double vipPlaces);

    // Up to how many points the gym's items train a skill.
    static std::int32_t EquipmentsCap(const std::vector<std::int16_t>& gymItemsStorageIds, std::int16_t storageSkillId);

    // What equipment or trainers of a tier add at so many points: the bonus of the highest threshold that these reach.
    static std::int32_t GetSkillBonus(const OrderedMap<std::int16_t, std::int32_t>& bonuses, std::int32_t points);

    struct SkillIncrease {
        std::int32_t ByTrainer = 0;
        std::int32_t Extra = 0; // by equipment, VIP level and the trainer's tier

        friend bool operator==(const SkillIncrease&, const SkillIncrease&) = default;
    };
    using Skills = OrderedMap<std::uint8_t, std::int32_t>;
    // By skill; empty when the fighter cannot train this one any further.
    static std::map<std::uint8_t, SkillIncrease>
    GetTrainingSkillIncreases2(std::int32_t sumSkills, const Skills& fighterSkills, const TrainerGRSI& trainer,
                               const TrainingTypeGRSI& training, const TrainerTierGRSI& trainerTier,
                               const EquipmentTierGRSI& equipmentTier, const Cohorts& cohorts, std::int32_t vipIncrease,
                               std::int32_t multiplier);
};

}
