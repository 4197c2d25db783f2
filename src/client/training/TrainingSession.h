#pragma once

#include "base/core/Enumeration.h"
#include "client/fighters/FighterInfo.h"
#include "client/training/TrainingEquipment.h"
#include "client/training/TrainingSkill.h"
#include "client/training/TrainingTrainer.h"
#include "shared/messages/Training.h"

#include <optional>
#include <vector>

namespace tolvex {

ENUMERATION(TrainingSessionPhase, std::int32_t, NotDefined = 0, SelectFighter = 1, SelectSkill = 2,
            SelectEquipmentAndTrainer = 3, WaitingToStart = 4);

// Whether a training can start, or else the first obstacle.
ENUMERATION(TrainingSessionValidity, std::int32_t, MissingFighter = 0, MissingSkill = 1, BaseStatCapReached = 2,
            LowStamina = 3, NoEquipmentBought = 4, NoEquipmentPlaced = 5, NoEquipmentFree = 6, NoTrainerBought = 7,
            NoTrainerFree = 8, NoBoughtEquipmentGoodEnough = 9, NoPlacedEquipmentGoodEnough = 10,
            BestTrainerNotGoodEnough = 11, IllegalLevelUp = 12, TrainingFightSkillAtMaxLevel = 13,
            FighterCappedInEverything = 14, SkillCapReached = 15, Valid = 16, NoEquipmentFreeNoAvailableToBuy = 17,
            SkillRequiresHigherGymTier = 18, EquipmentIsNotFreeBecOfUpgrading = 19, BaseStatsNotUnlocked = 20);

// A planned training: fighter, skill, machine, trainer and the number of repetitions. It proposes a machine and a
// trainer, validates the plan and predicts the result. All data is read from the player's state on each call; the
// server decides the real result.
class TrainingSession {
public:
    TrainingSession() = default;
    TrainingSession(std::int64_t fighter, std::uint8_t skill, std::int16_t equipment, std::int16_t trainer,
                    std::int32_t multiplier);
    // A running training. Its record contains all the skill data that it needs.
    explicit TrainingSession(const TrainingDTO& running);

    // Each choice updates the proposals for the later choices and resets the queue to one.
    void ChooseFighter(std::optional<std::int64_t> fighterId);
    void ChooseSkill(std::optional<std::uint8_t> skillId);
    void ChooseEquipment(std::optional<std::int16_t> storageId);
    void ChooseTrainer(std::optional<std::int16_t> storageId);
    // After a change in the gym or of the fighter: keeps the skill and selects the best equipment and trainer again.
    void Refresh();
    // For when the gym's trainers can't teach any more; changes nothing if no trainer is for hire.
    void ProposeTrainerForHire();
    std::int32_t TrainingMultiplier = 1;

    // Null when no fighter is chosen, or the fighter has left.
    FighterPointer ChosenFighter() const;
    const std::vector<TrainingSkill>& AllSkills() const { return allSkills; }
    const TrainingSkill* ChosenSkill() const;
    // The player may not own the chosen one yet.
    const TrainingEquipment* ChosenEquipment() const { return equipment ? &*equipment : nullptr; }
    const TrainingTrainer* ChosenTrainer() const { return trainer ? &*trainer : nullptr; }
    // The best fight skill, or the weakest base stat. Empty when all skills of the kind are at their limit or locked.
    std::optional<std::uint8_t> GetSuggestedSkillIDToTrain(bool baseStat) const;

    TrainingSessionValidity Validity() const;
    // Obstacles that neither equipment nor a trainer can remove.
    std::optional<TrainingSessionValidity> ProblemOfFighterAndSkill() const;
    TrainingSessionPhase Phase() const;

    // Gains and costs of all trainings in the queue. Without a gain, they can't be started and cost nothing.
    std::int32_t GetSkillpointsAdded() const { return GetSkillpointsAdded(TrainingMultiplier); }
    std::int32_t GetStaminaCost() const;
    std::int32_t GetTimeCostInSeconds() const;
    bool WillLevelUp() const;
    // At least 1: the longest queue that still adds points and that the fighter has the stamina for.
    std::int32_t CalculateMaxTrainingMultiplier() const;

private:
    std::int32_t GetSkillpointsAdded(std::int32_t multiplier) const;
    void ProposeEquipment();
    void ProposeTrainer();

    std::optional<TrainingSessionValidity> ProblemOfEquipment() const;
    std::optional<TrainingSessionValidity> ProblemOfTrainer() const;
    bool IsAtTopLevel() const;
    bool AllBaseStatsCapped() const;

    std::optional<std::int32_t> began; // only for a running training
    std::optional<std::int64_t> fighterId;
    std::vector<TrainingSkill> allSkills;
    std::optional<std::uint8_t> skillId;
    std::optional<TrainingEquipment> equipment;
    std::optional<TrainingTrainer> trainer;
};

}
