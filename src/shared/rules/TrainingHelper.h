#pragma once

#include "base/core/CustomDate.h"
#include "base/core/OrderedMap.h"
#include "shared/data/ItemIdCount.h"
#include "shared/tables/EquipmentTierGSI.h"
#include "shared/tables/TrainerGSI.h"
#include "shared/tables/TrainerTiersGSI.h"
#include "shared/tables/TrainingTypeGSI.h"

#include <map>

namespace tolvex {

// The duration, results and completion price of trainings. Several equal trainings can be queued; times are CustomDate
// seconds.
class TrainingHelper {
public:
    static std::int32_t GetRemainigTrainingsInQueue(std::int32_t multiplier, std::int32_t createdAt,
                                                    std::int32_t finishesAt);
    static bool IsTrainingFinished(std::int32_t finishTime);

    // Gym items shorten a training by a percentage.
    static double TrainingTimeInMinutes(double trainingTimeInMinutes, std::uint8_t itemReducePercent,
                                        double trainerDurationInMinutes);
    static double TrainingTimeInSeconds(double trainingTimeInMinutes, std::uint8_t itemReducePercent,
                                        double trainerDurationInMinutes);
    static std::int32_t TrainingFinishAt(std::int32_t trainingStarted, double trainingTimeInMinutes,
                                         std::uint8_t itemReducePercent, double trainerDurationInMinutes);

    // The price of completing the whole queue now.
    static ItemIdCount GetTrainingSpendItem(const TrainingTypeGSI& types, std::int32_t multiplier,
                                            std::int32_t createdAt, std::int32_t finishesAt, const Cohorts& cohorts);

    // The maximum length of the queue, including the VIP bonus.
    static std::int32_t LongestQueue(double vipPlaces);

    // The maximum skill points that the gym's items can train.
    static std::int32_t EquipmentsCap(const std::vector<std::int16_t>& gymItemsStorageIds, std::int16_t storageSkillId);

    // The bonus of an equipment or trainer tier at this number of skill points: uses the highest threshold that is
    // reached.
    static std::int32_t GetSkillBonus(const OrderedMap<std::int16_t, std::int32_t>& bonuses, std::int32_t points);

    struct SkillIncrease {
        std::int32_t ByTrainer = 0;
        std::int32_t Extra = 0; // from equipment, the VIP level and the trainer's tier

        friend bool operator==(const SkillIncrease&, const SkillIncrease&) = default;
    };
    using Skills = OrderedMap<std::uint8_t, std::int32_t>;
    // By skill; empty when the fighter can't train this skill any further. Events count if they run when it begins.
    static std::map<std::uint8_t, SkillIncrease>
    GetTrainingSkillIncreases2(std::int32_t sumSkills, const Skills& fighterSkills, const TrainerGRSI& trainer,
                               const TrainingTypeGRSI& training, const TrainerTierGRSI& trainerTier,
                               const EquipmentTierGRSI& equipmentTier, const Cohorts& cohorts, std::int32_t vipIncrease,
                               std::int32_t multiplier, DateTime begins = CustomDate::ServerNow());
};

}
