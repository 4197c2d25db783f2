/*
 * Calculates how long trainings take, what it costs to finish them early and how many skill points
 * they bring. A queue is described only by its number of trainings, its creation and its finish;
 * the state of the running training is derived from these and the server time. The skill increase
 * combines the trainer, the equipment, the VIP level and events, and then cuts the sum down to the
 * limits that apply to the skill.
 */
#include "shared/rules/TrainingHelper.h"

#include "base/core/CustomDate.h"
#include "base/core/Numbers.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/PlayerPerks.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/SkillGSI.h"

#include <cmath>

namespace tolvex {

namespace {

// Negative once the moment has passed.
std::int32_t SecondsUntil(std::int32_t moment) {
    return moment - CustomDate::ToCustomDate(CustomDate::ServerNow());
}

// The price per second falls as the time increases.
std::int32_t PriceOfSeconds(std::int32_t seconds) {
    // 3600 seconds cost 12 and 7200 cost 17, not 24. Negative times are raised to 0, because pow
    // has no real result for them with this exponent.
    return Numbers::ToInt32(std::ceil(std::pow(std::max(seconds, 0), 0.45) * 0.295));
}

}

std::int32_t TrainingHelper::GetRemainigTrainingsInQueue(std::int32_t multiplier, std::int32_t createdAt,
                                                         std::int32_t finishesAt) {
    // The length of one training, as all trainings in a queue are equally long. A multiplier below
    // 1 counts as 1, which avoids a division by zero.
    const float slot = static_cast<float>(finishesAt - createdAt) / static_cast<float>(std::max(multiplier, 1));
    const std::int32_t left = SecondsUntil(finishesAt);
    // The running training counts in full: for 3 trainings in 3600 seconds, a slot is 1200, and
    // with 2000 seconds left the result is 2.
    return left <= 0 || slot <= 0 ? 0 : Numbers::Saturate<std::int32_t>(std::ceil(static_cast<float>(left) / slot));
}

bool TrainingHelper::IsTrainingFinished(std::int32_t finishTime) {
    return SecondsUntil(finishTime) <= 0;
}

double TrainingHelper::TrainingTimeInMinutes(double trainingTimeInMinutes, std::uint8_t itemReducePercent,
                                             double trainerDurationInMinutes) {
    // The trainer's time is added first, so the percentage shortens it too: (50 + 10) * (100 - 20)
    // / 100 = 48.
    return (trainingTimeInMinutes + trainerDurationInMinutes) * (100 - itemReducePercent) / 100;
}

double TrainingHelper::TrainingTimeInSeconds(double trainingTimeInMinutes, std::uint8_t itemReducePercent,
                                             double trainerDurationInMinutes) {
    return TrainingTimeInMinutes(trainingTimeInMinutes, itemReducePercent, trainerDurationInMinutes) * 60;
}

std::int32_t TrainingHelper::TrainingFinishAt(std::int32_t trainingStarted, double trainingTimeInMinutes,
                                              std::uint8_t itemReducePercent, double trainerDurationInMinutes) {
    return trainingStarted +
           Numbers::ToInt32(TrainingTimeInSeconds(trainingTimeInMinutes, itemReducePercent, trainerDurationInMinutes));
}

ItemIdCount TrainingHelper::GetTrainingSpendItem(const TrainingTypeGSI& types, std::int32_t multiplier,
                                                 std::int32_t createdAt, std::int32_t finishesAt,
                                                 const Cohorts& cohorts) {
    // At least one training is charged, even when the time of the queue is over.
    const std::int32_t trainings = std::max(GetRemainigTrainingsInQueue(multiplier, createdAt, finishesAt), 1);
    // A value of 0 or less selects a fixed fee for each remaining training instead of a price by
    // time.
    if (ConfigHelper::Get(ConfigTypes::variable_skiptime_cost, cohorts) <= 0) {
        const auto fee = ConfigHelper::GetInt(ConfigTypes::complete_training_fee, cohorts);
        return {types.CompleteTrainingBaseItemId, fee * trainings};
    }
    const std::int32_t slot = (finishesAt - createdAt) / std::max(multiplier, 1);
    const std::int32_t left = SecondsUntil(finishesAt);
    // The time left of the running training. With slots of 1200 seconds and 2000 left, it is 800.
    // A slot can be 0 for very short queues, which would make the remainder undefined.
    std::int32_t rest = slot == 0 ? 0 : left % slot;
    if (rest == 0 && left > 0) rest = slot; // a training that has just begun
    // Each waiting training is priced on its own, so the discount for longer times doesn't extend
    // over the queue. For 800 seconds and one more slot of 1200, the price is 6 + 8 = 14.
    return {types.CompleteTrainingBaseItemId,
            std::max(1, PriceOfSeconds(rest) + PriceOfSeconds(slot) * (trainings - 1))};
}

std::int32_t TrainingHelper::LongestQueue(double vipPlaces) {
    return Numbers::ToInt32(ConfigHelper::Get(ConfigTypes::maxTrainingQueueSize) + vipPlaces);
}

std::int32_t TrainingHelper::EquipmentsCap(const std::vector<std::int16_t>& gymItemsStorageIds,
                                           std::int16_t storageSkillId) {
    const auto items = Storage::GetGrid<ItemGSI>();
    std::int32_t tier = 0;
    for (const std::int16_t id : gymItemsStorageIds) {
        const auto item = items->Get(id);
        if (item && std::ranges::find(item->TrainingTypeIds, static_cast<std::uint8_t>(storageSkillId)) !=
                        item->TrainingTypeIds.end())
            tier = std::max<std::int32_t>(tier, item->Tier);
    }
    // Without a suitable item the tier stays 0, and it is looked up like the others: a row for
    // tier 0 would set the limit for a gym without equipment.
    const auto row = Storage::GetGrid<EquipmentTierGSI>()->First(&EquipmentTierGRSI::Tier, tier);
    return row ? row->MaxSkillPoints : 0;
}

std::int32_t TrainingHelper::GetSkillBonus(const OrderedMap<std::int16_t, std::int32_t>& bonuses, std::int32_t points) {
    std::int32_t highest = INT32_MIN;
    std::int32_t bonus = 0;
    for (const auto& [threshold, value] : bonuses) {
        // Checks every threshold, so the result doesn't depend on their order. With bonuses of 1
        // from 0 points, 3 from 50 and 5 from 100, 70 points give 3. If no threshold is reached,
        // the bonus is 0.
        if (threshold > points || threshold < highest) continue;
        highest = threshold;
        bonus = value;
    }
    return bonus;
}

std::map<std::uint8_t, TrainingHelper::SkillIncrease> TrainingHelper::GetTrainingSkillIncreases2(
    std::int32_t sumSkills, const Skills& fighterSkills, const TrainerGRSI& trainer, const TrainingTypeGRSI& training,
    const TrainerTierGRSI& trainerTier, const EquipmentTierGRSI& equipmentTier, const Cohorts& cohorts,
    std::int32_t vipIncrease, std::int32_t multiplier, DateTime begins) {
    const std::int16_t* const trainerCap = trainer.TrainingSkillIdPoint.Find(training.SkillId);
    const std::int32_t* const points = fighterSkills.Find(training.SkillId);
    // The trainer must teach the skill and the fighter must have an entry for it. Only the
    // trainer's limit ends the calculation here; the equipment's limit takes effect further down.
    if (!trainerCap || !points || *points >= *trainerCap) return {};

    const std::int32_t current = *points;
    const std::int32_t cap = std::min<std::int32_t>(equipmentTier.MaxSkillPoints, *trainerCap);
    const auto fightSkills = SkillGSIExt::FightSkills(*Storage::GetGrid<SkillGSI>());
    const bool isFightSkill = std::ranges::find(fightSkills, training.SkillId) != fightSkills.end();
    const float event = PlayerPerks::GainDuringEvent(isFightSkill ? GameEventPerksGSI::FightSkillIncreasePercent
                                                                  : GameEventPerksGSI::BaseStatIncreasePercent,
                                                     begins);
    const std::int32_t once = GetSkillBonus(equipmentTier.SkillBonus, current) + vipIncrease +
                              GetSkillBonus(trainerTier.SkillBonus, current) + trainer.TrainingPoints;
    // Rounds up once for the whole queue rather than for each training: 3 trainings of 7 points
    // with an event factor of 1.1 give 23.1, so 24.
    const auto gain = static_cast<std::int32_t>(std::ceil(event * static_cast<float>(multiplier * once)));
    std::int32_t value = 0;
    if (isFightSkill) {
        // Fight skills share one limit for their sum, so the points already held in all of them
        // reduce the room for this one.
        std::int32_t room = ConfigHelper::GetInt(ConfigTypes::maximum_total_skills);
        for (const std::uint8_t skill : fightSkills)
            if (const std::int32_t* const held = fighterSkills.Find(skill)) room -= *held;
        if (room <= 0) return {};
        value = std::min({gain, room, cap - current});
    } else {
        const std::uint8_t level = FighterSkillHelper::GetFighterLevel(sumSkills);
        // Base stats have a limit that depends on the fighter's level. The limits apply to the new
        // total, so the current points are subtracted afterwards: from 40 points, a gain of 10
        // with a cap of 45 leaves 5.
        value = std::min({FighterSkillHelper::GetBaseStatCap(level, cohorts), cap, current + gain}) - current;
    }
    // The points may already be above a limit, which must not take any away. The result then has
    // an entry with zeros instead of being empty.
    value = std::max(value, 0);
    // The trainer's points are credited first and the rest is extra: an increase of 5 with 3
    // trainer points splits into 3 and 2.
    const std::int32_t byTrainer = std::min<std::int32_t>(value, trainer.TrainingPoints);
    return {{training.SkillId, {byTrainer, value - byTrainer}}};
}

}
