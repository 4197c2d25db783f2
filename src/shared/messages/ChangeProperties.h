#pragma once

#include "base/core/OrderedMap.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

struct CountableItemDTO;
struct DailyMilestonesRewardDTO;
struct DisciplineDTO;
struct FighterDisciplineDTO;
struct FighterMoveStatisticDTO;
struct FighterResultStatisticDTO;
struct FighterSimpleDTO;
struct FighterSkillFullDTO;
struct FighterTacticDTO;
struct FighterTalentDTO;
struct GymItemDTO;
struct GymTrainerDTO;
struct RestingFighterDTO;
struct TrainingDTO;
struct UserBonusesDTO;
struct UserQuestDTO;
struct UserUnlocksDTO;

// The changes of the player's state. Sent with a response, or separately as an event.
struct ChangePropertiesDTO {
    std::optional<std::uint8_t> AddedGymType;
    RecordList<RestingFighterDTO> AddedRestingFighters;
    RecordList<CountableItemDTO> ChangedCountableItems;
    RecordList<FighterSimpleDTO> ChangedFighters;
    RecordList<FighterSkillFullDTO> ChangedFighterSkills;
    RecordList<FighterResultStatisticDTO> ChangedFighterStatistics;
    Nullable<OrderedMap<std::string, std::vector<Record<FighterTacticDTO>>>>
        ChangedFighterTactics; // by the name of the game plan
    RecordList<FighterTalentDTO> ChangedFighterTalents;
    std::optional<std::uint8_t> ChangedGym; // the player's current gym
    RecordList<GymItemDTO> ChangedGymItems;
    RecordList<GymTrainerDTO> ChangedGymTrainers;
    RecordList<TrainingDTO> ChangedTrainings;
    RecordList<UserQuestDTO> ChangedUserQuests;
    Nullable<std::vector<std::int64_t>> DeletedFighterIds;
    Nullable<std::vector<std::int64_t>> DeletedGymItemIds;
    Nullable<std::vector<std::int64_t>> DeletedTrainingFighterIds;
    RecordList<FighterMoveStatisticDTO> ChangedFighterMoveStatistics;
    Nullable<std::vector<std::int16_t>> DeletedGymTrainerIds;
    RecordList<DailyMilestonesRewardDTO> ChangedUserDailyMilestones;
    RecordList<FighterDisciplineDTO> ChangedFighterDisciplines;
    RecordList<DisciplineDTO> ChangedUserDisciplines;
    Nullable<OrderedMap<std::int32_t, bool>> ChangedUserUnlocks;  // old format of ChangedUnlocks
    Nullable<OrderedMap<std::int64_t, double>> EventScoreUpdated; // by game event
    RecordList<UserUnlocksDTO> ChangedUnlocks;
    std::int32_t ArenaEloPointsUpdated = 0;
    Nullable<std::vector<std::int32_t>> UnlockedAssets; // new ones for the looks of the player's fighters
    Record<UserBonusesDTO> ChangedUserBonuses;
    Nullable<std::vector<std::int64_t>> DeletedUserDisciplineIds;

    // Adds later changes. Throws when both contain different gyms, or the same game plan.
    void Merge(const ChangePropertiesDTO& other);

    DESCRIBED(ChangePropertiesDTO)
};

}
