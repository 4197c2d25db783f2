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

// Each part of a change set goes to the feature that owns what it changes. First the guards: without a gym, a player's
// state or an account there is nobody to tell.
HOOK(HasGym, bool());
HOOK(HasUserData, bool());
HOOK(HasUserAccount, bool());

HOOK(DeleteGymItems, void(const DeletedIds&));
HOOK(UpdateGymItems, void(const ChangedRecords<GymItemDTO>&));
HOOK(UpdateGymTrainers, void(const ChangedRecords<GymTrainerDTO>&));
HOOK(UpdateTrainings, void(const ChangedRecords<TrainingDTO>&));
HOOK(DeleteTrainings, void(const DeletedIds& fighterIds)); // also for an empty list: members walk the gym anew
HOOK(UpdateFighters, void(const ChangedRecords<FighterSimpleDTO>&));
HOOK(DeleteFighters, void(const DeletedIds&));
HOOK(UpdateFighterTactics, void(const OrderedMap<std::string, ChangedRecords<FighterTacticDTO>>& byGameplan));
HOOK(UpdateFighterTalents, void(const ChangedRecords<FighterTalentDTO>&));
HOOK(UpdateFighterSkills, void(const ChangedRecords<FighterSkillFullDTO>&));
HOOK(UpdateMoveStatistics, void(const ChangedRecords<FighterMoveStatisticDTO>&));
HOOK(AddRestingFighters, void(const ChangedRecords<RestingFighterDTO>&));
HOOK(UpdateResultStatistics, void(const ChangedRecords<FighterResultStatisticDTO>&));
HOOK(UpdateQuests, void(const ChangedRecords<UserQuestDTO>&));
HOOK(DeleteGymTrainers, void(const std::vector<std::int16_t>&));
HOOK(UpdateDailyMilestones, void(const ChangedRecords<DailyMilestonesRewardDTO>&));
HOOK(UpdateUserDisciplines, void(const ChangedRecords<DisciplineDTO>&));
HOOK(UpdateFighterDisciplines, void(const ChangedRecords<FighterDisciplineDTO>&));
HOOK(UpdateEventScores, void(const OrderedMap<std::int64_t, double>& byGameEvent));
HOOK(UpdateCountableItems, void(const ChangedRecords<CountableItemDTO>&));
HOOK(ChangeGym, void(std::uint8_t));
HOOK(UpdateUnlocks, void(const ChangedRecords<UserUnlocksDTO>&));
HOOK(PublishQuests, void(const ChangedRecords<UserQuestDTO>&)); // also without a gym or an account

namespace PropertyChanges {

// Brings the player's state up to date with what an answer or an event carries, in one frame. A feature that fails
// does not keep the others from their part.
void Apply(const ParameterDictionary& parameters);
void Apply(const ChangePropertiesDTO& changes);

// Which members a change set has, for the log.
std::string GetChangePropertiesLogString(const ChangePropertiesDTO& changes);

}

}
