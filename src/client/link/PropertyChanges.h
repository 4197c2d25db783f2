#pragma once

#include "base/core/Hooks.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/protocol/WireValue.h"

#include <memory>
#include <vector>

namespace tolvex {

template<class T>
using ChangedRecords = std::vector<Record<T>>;
using DeletedIds = std::vector<std::int64_t>;

// Each part of a change set goes to the feature that owns the data. The guards come first: without a gym or a player's
// state there is nothing to update.
HOOK(HasGym, gym, bool());
HOOK(HasUserData, player, bool());

HOOK(DeleteGymItems, gym, void(const DeletedIds&));
HOOK(UpdateGymItems, gym, void(const ChangedRecords<GymItemDTO>&));
HOOK(UpdateGymTrainers, gym, void(const ChangedRecords<GymTrainerDTO>&));
HOOK(UpdateTrainings, training, void(const ChangedRecords<TrainingDTO>&));
HOOK(DeleteTrainings, training, void(const DeletedIds& fighterIds));
HOOK(UpdateFighters, gym, void(const ChangedRecords<FighterSimpleDTO>&));
HOOK(DeleteFighters, gym, void(const DeletedIds&));
HOOK(UpdateFighterTactics, gym, void(const OrderedMap<std::string, ChangedRecords<FighterTacticDTO>>& byGameplan));
HOOK(UpdateFighterTalents, gym, void(const ChangedRecords<FighterTalentDTO>&));
HOOK(UpdateFighterSkills, gym, void(const ChangedRecords<FighterSkillFullDTO>&));
HOOK(UpdateMoveStatistics, gym, void(const ChangedRecords<FighterMoveStatisticDTO>&));
HOOK(AddRestingFighters, training, void(const ChangedRecords<RestingFighterDTO>&));
HOOK(UpdateResultStatistics, gym, void(const ChangedRecords<FighterResultStatisticDTO>&));
HOOK(UpdateQuests, quests, void(const ChangedRecords<UserQuestDTO>&));
HOOK(DeleteGymTrainers, gym, void(const std::vector<std::int16_t>&));
HOOK(UpdateDailyMilestones, player, void(const ChangedRecords<DailyMilestonesRewardDTO>&));
HOOK(UpdateUserDisciplines, player, void(const ChangedRecords<DisciplineDTO>&));
HOOK(DeleteUserDisciplines, player, void(const DeletedIds&));
HOOK(UpdateFighterDisciplines, gym, void(const ChangedRecords<FighterDisciplineDTO>&));
HOOK(UpdateEventScores, events, void(const OrderedMap<std::int64_t, double>& byGameEvent));
HOOK(UpdateCountableItems, player, void(const ChangedRecords<CountableItemDTO>&));
HOOK(ChangeGym, player, void(std::uint8_t));
HOOK(UpdateUnlocks, player, void(const ChangedRecords<UserUnlocksDTO>&));
HOOK(UnlockAssets, player, void(const std::vector<std::int32_t>&));
HOOK(UpdateUserBonuses, player, void(const UserBonusesDTO&));
HOOK(PublishQuests, player, void(const ChangedRecords<UserQuestDTO>&)); // also without a gym or a player's state

namespace PropertyChanges {

// Applies the changes of a response or an event to the player's state, in one frame, unless they belong to another
// player. A failure in one feature doesn't stop the others.
void Apply(const ParameterDictionary& parameters);
void Apply(const ChangePropertiesDTO& changes);

// The names of the members in a change set, for the log.
std::string GetChangePropertiesLogString(const ChangePropertiesDTO& changes);

}

}
