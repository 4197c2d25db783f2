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

// Whether a training can begin, or else what is first in its way.
ENUMERATION(TrainingSessionValidity, std::int32_t, MissingFighter = 0, MissingSkill = 1, BaseStatCapReached = 2,
            LowStamina = 3, NoEquipmentBought = 4, NoEquipmentPlaced = 5, NoEquipmentFree = 6, NoTrainerBought = 7,
            NoTrainerFree = 8, NoBoughtEquipmentGoodEnough = 9, NoPlacedEquipmentGoodEnough = 10,
            BestTrainerNotGoodEnough = 11, IllegalLevelUp = 12, TrainingFightSkillAtMaxLevel = 13,
            FighterCappedInEverything = 14, SkillCapReached = 15, Valid = 16, NoEquipmentFreeNoAvailableToBuy = 17,
            SkillRequiresHigherGymTier = 18, EquipmentIsNotFreeBecOfUpgrading = 19, BaseStatsNotUnlocked = 20);

// A training that the player plans: who, what, on which machine, with which trainer, and how often in a row. It proposes
// machine and trainer, judges the plan, and tells what it would bring. Everything is read from the player's state when it
// is asked for; the server decides what comes of it.
class TrainingSession {
public:
    TrainingSession() = default;
    TrainingSession(std::int64_t fighter, std::uint8_t skill, std::int16_t equipment, std::int16_t trainer,
                    std::int32_t multiplier);
    // One that is running. Its record tells all that it needs of the fighter's skills.
    explicit TrainingSession(const TrainingDTO& running);

    // Each choice brings new proposals for what follows it, and a queue of one.
    void ChooseFighter(std::optional<std::int64_t> fighterId);
    void ChooseSkill(std::optional<std::uint8_t> skillId);
    void ChooseEquipment(std::optional<std::int16_t> storageId);
    void ChooseTrainer(std::optional<std::int16_t> storageId);
    // After something has changed in the gym or in the fighter: the same skill, with what is best for it now.
    void Refresh();
    // When those of the gym have nothing left to teach; if there is nobody, it stays as it is.
    void ProposeTrainerForHire();
    std::int32_t TrainingMultiplier = 1;

    // Null when nobody was chosen, or when he has left.
    FighterPointer ChosenFighter() const;
    const std::vector<TrainingSkill>& AllSkills() const { return allSkills; }
    const TrainingSkill* ChosenSkill() const;
    // What is chosen may be something that the player does not own yet.
    const TrainingEquipment* ChosenEquipment() const { return equipment ? &*equipment : nullptr; }
    const TrainingTrainer* ChosenTrainer() const { return trainer ? &*trainer : nullptr; }
    // The best fight skill, or the weakest of the body. Nothing when all of a kind are at their limit or still shut.
    std::optional<std::uint8_t> GetSuggestedSkillIDToTrain(bool baseStat) const;

    TrainingSessionValidity Validity() const;
    TrainingSessionPhase Phase() const;

    // What it brings and takes, with all trainings of the queue.
    std::int32_t GetSkillpointsAdded() const { return GetSkillpointsAdded(TrainingMultiplier); }
    std::int32_t GetStaminaCost() const;
    std::int32_t GetTimeCostInSeconds() const;
    bool WillLevelUp() const;
    // At least 1: the longest queue that still gains something and that he has the stamina for.
    std::int32_t CalculateMaxTrainingMultiplier() const;

private:
    std::int32_t GetSkillpointsAdded(std::int32_t multiplier) const;
    void ProposeEquipment();
    void ProposeTrainer();

    std::optional<TrainingSessionValidity> ProblemOfFighterAndSkill() const;
    std::optional<TrainingSessionValidity> ProblemOfEquipment() const;
    std::optional<TrainingSessionValidity> ProblemOfTrainer() const;
    bool IsAtTopLevel() const;
    bool AllBaseStatsCapped() const;

    std::optional<std::int64_t> fighterId;
    std::vector<TrainingSkill> allSkills;
    std::optional<std::uint8_t> skillId;
    std::optional<TrainingEquipment> equipment;
    std::optional<TrainingTrainer> trainer;
};

}
