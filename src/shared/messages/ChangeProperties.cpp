#include "shared/messages/ChangeProperties.h"

#include "base/core/Errors.h"
#include "shared/messages/Disciplines.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Items.h"
#include "shared/messages/Login.h"
#include "shared/messages/Quests.h"
#include "shared/messages/Rewards.h"
#include "shared/messages/Training.h"
#include "shared/messages/UserBonuses.h"
#include "shared/protocol/ServerOperationMapper.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(ChangePropertiesDTO) {
    d.Member(1, "AddedGymType", &ChangePropertiesDTO::AddedGymType, Optional)
        .Member(2, "AddedRestingFighters", &ChangePropertiesDTO::AddedRestingFighters, Optional)
        .Member(3, "ChangedCountableItems", &ChangePropertiesDTO::ChangedCountableItems, Optional)
        .Member(5, "ChangedFighters", &ChangePropertiesDTO::ChangedFighters, Optional)
        .Member(6, "ChangedFighterSkills", &ChangePropertiesDTO::ChangedFighterSkills, Optional)
        .Member(7, "ChangedFighterStatistics", &ChangePropertiesDTO::ChangedFighterStatistics, Optional)
        .Member(8, "ChangedFighterTactics", &ChangePropertiesDTO::ChangedFighterTactics, Optional)
        .Member(9, "ChangedFighterTalents", &ChangePropertiesDTO::ChangedFighterTalents, Optional)
        .Member(10, "ChangedGym", &ChangePropertiesDTO::ChangedGym, Optional)
        .Member(11, "ChangedGymItems", &ChangePropertiesDTO::ChangedGymItems, Optional)
        .Member(12, "ChangedGymTrainers", &ChangePropertiesDTO::ChangedGymTrainers, Optional)
        .Member(13, "ChangedTrainings", &ChangePropertiesDTO::ChangedTrainings, Optional)
        .Member(14, "ChangedUserQuests", &ChangePropertiesDTO::ChangedUserQuests, Optional)
        .Member(15, "DeletedFighterIds", &ChangePropertiesDTO::DeletedFighterIds, Optional)
        .Member(16, "DeletedGymItemIds", &ChangePropertiesDTO::DeletedGymItemIds, Optional)
        .Member(17, "DeletedTrainingFighterIds", &ChangePropertiesDTO::DeletedTrainingFighterIds, Optional)
        .Member(18, "ChangedFighterMoveStatistics", &ChangePropertiesDTO::ChangedFighterMoveStatistics, Optional)
        .Member(19, "DeletedGymTrainerIds", &ChangePropertiesDTO::DeletedGymTrainerIds, Optional)
        .Member(20, "ChangedUserDailyMilestones", &ChangePropertiesDTO::ChangedUserDailyMilestones, Optional)
        .Member(21, "ChangedFighterDisciplines", &ChangePropertiesDTO::ChangedFighterDisciplines, Optional)
        .Member(22, "ChangedUserDisciplines", &ChangePropertiesDTO::ChangedUserDisciplines, Optional)
        .Member(23, "ChangedUserUnlocks", &ChangePropertiesDTO::ChangedUserUnlocks, Optional)
        .Member(24, "EventScoreUpdated", &ChangePropertiesDTO::EventScoreUpdated, Optional)
        .Member(25, "ChangedUnlocks", &ChangePropertiesDTO::ChangedUnlocks, Optional)
        .Member(26, "ArenaEloPointsUpdated", &ChangePropertiesDTO::ArenaEloPointsUpdated, Optional)
        .Member(27, "UnlockedAssets", &ChangePropertiesDTO::UnlockedAssets, Optional)
        .Member(28, "ChangedUserBonuses", &ChangePropertiesDTO::ChangedUserBonuses, Optional)
        .Member(29, "DeletedUserDisciplineIds", &ChangePropertiesDTO::DeletedUserDisciplineIds, Optional);
}

namespace {

template<class T>
void MergeValue(std::optional<T>& value, const std::optional<T>& other) {
    if (value && other && *value != *other)
        throw InvalidOperationError("System cannot resolve merging of two different values");
    if (!value) value = other;
}

template<class T>
void MergeRecords(RecordList<T>& records, const RecordList<T>& others) {
    if (!others.IsMissing()) records.Emplace().insert(records.end(), others.begin(), others.end());
}

template<class T>
void MergeIds(Nullable<std::vector<T>>& ids, const Nullable<std::vector<T>>& others) {
    if (others.IsMissing()) return;
    if (ids.IsMissing()) {
        ids = others;
        return;
    }
    for (T id : others)
        if (std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
}

template<class K, class V>
void MergeMap(Nullable<OrderedMap<K, V>>& map, const Nullable<OrderedMap<K, V>>& others, bool mayRepeat) {
    if (others.IsMissing()) return;
    for (const auto& [key, value] : others)
        if (!mayRepeat && map.Contains(key))
            throw InvalidOperationError("System cannot resolve merging of two keys of the same type");
    for (const auto& [key, value] : others)
        map.Emplace()[key] = value;
}

// Later members replace earlier ones.
void MergeBonuses(Record<UserBonusesDTO>& bonuses, const Record<UserBonusesDTO>& others) {
    if (!others) return;
    if (!bonuses) bonuses = std::make_shared<UserBonusesDTO>();
    for (const auto& [code, value] : ServerOperationMapper::ToDictionary(*others))
        if (!value.IsNull()) ServerOperationMapper::SetObjectFromDictionary({{code, value}}, *bonuses);
}

}

void ChangePropertiesDTO::Merge(const ChangePropertiesDTO& other) {
    MergeValue(AddedGymType, other.AddedGymType);
    MergeRecords(AddedRestingFighters, other.AddedRestingFighters);
    MergeRecords(ChangedCountableItems, other.ChangedCountableItems);
    MergeRecords(ChangedFighters, other.ChangedFighters);
    MergeRecords(ChangedFighterSkills, other.ChangedFighterSkills);
    MergeRecords(ChangedFighterStatistics, other.ChangedFighterStatistics);
    MergeMap(ChangedFighterTactics, other.ChangedFighterTactics, false);
    MergeRecords(ChangedFighterTalents, other.ChangedFighterTalents);
    MergeRecords(ChangedFighterDisciplines, other.ChangedFighterDisciplines);
    MergeValue(ChangedGym, other.ChangedGym);
    MergeRecords(ChangedGymItems, other.ChangedGymItems);
    MergeRecords(ChangedGymTrainers, other.ChangedGymTrainers);
    MergeRecords(ChangedTrainings, other.ChangedTrainings);
    MergeRecords(ChangedUserQuests, other.ChangedUserQuests);
    MergeIds(DeletedFighterIds, other.DeletedFighterIds);
    MergeIds(DeletedGymItemIds, other.DeletedGymItemIds);
    MergeIds(DeletedTrainingFighterIds, other.DeletedTrainingFighterIds);
    MergeRecords(ChangedFighterMoveStatistics, other.ChangedFighterMoveStatistics);
    MergeIds(DeletedGymTrainerIds, other.DeletedGymTrainerIds);
    MergeRecords(ChangedUserDailyMilestones, other.ChangedUserDailyMilestones);
    MergeRecords(ChangedUserDisciplines, other.ChangedUserDisciplines);
    MergeRecords(ChangedUnlocks, other.ChangedUnlocks);
    MergeMap(EventScoreUpdated, other.EventScoreUpdated, true);
    MergeIds(UnlockedAssets, other.UnlockedAssets);
    MergeBonuses(ChangedUserBonuses, other.ChangedUserBonuses);
    MergeIds(DeletedUserDisciplineIds, other.DeletedUserDisciplineIds);
}

}
