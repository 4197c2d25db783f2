/*
 * Combines two sets of changes to a player's state, and binds their members to codes. Merge passes
 * a member to the helper for its kind: single values must agree, record lists are joined, id lists
 * are united, maps are joined by key, and bonuses are copied member by member. The receiver holds
 * the earlier changes and the argument the later ones. This order matters, since later records go
 * to the end and later scores and bonuses win.
 */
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

// Code 4 is skipped because ChangeMoment uses it for the time of the change set, and ChangedPlayer
// takes 30, right after the last member. A new member must avoid both.
DESCRIBE(ChangePropertiesDTO) {
    MEMBER(1, AddedGymType, Optional);
    MEMBER(2, AddedRestingFighters, Optional);
    MEMBER(3, ChangedCountableItems, Optional);
    MEMBER(5, ChangedFighters, Optional);
    MEMBER(6, ChangedFighterSkills, Optional);
    MEMBER(7, ChangedFighterStatistics, Optional);
    MEMBER(8, ChangedFighterTactics, Optional);
    MEMBER(9, ChangedFighterTalents, Optional);
    MEMBER(10, ChangedGym, Optional);
    MEMBER(11, ChangedGymItems, Optional);
    MEMBER(12, ChangedGymTrainers, Optional);
    MEMBER(13, ChangedTrainings, Optional);
    MEMBER(14, ChangedUserQuests, Optional);
    MEMBER(15, DeletedFighterIds, Optional);
    MEMBER(16, DeletedGymItemIds, Optional);
    MEMBER(17, DeletedTrainingFighterIds, Optional);
    MEMBER(18, ChangedFighterMoveStatistics, Optional);
    MEMBER(19, DeletedGymTrainerIds, Optional);
    MEMBER(20, ChangedUserDailyMilestones, Optional);
    MEMBER(21, ChangedFighterDisciplines, Optional);
    MEMBER(22, ChangedUserDisciplines, Optional);
    MEMBER(23, ChangedUserUnlocks, Optional);
    MEMBER(24, EventScoreUpdated, Optional);
    MEMBER(25, ChangedUnlocks, Optional);
    MEMBER(26, ArenaEloPointsUpdated, Optional);
    MEMBER(27, UnlockedAssets, Optional);
    MEMBER(28, ChangedUserBonuses, Optional);
    MEMBER(29, DeletedUserDisciplineIds, Optional);
}

namespace {

template<class T>
void MergeValue(std::optional<T>& value, const std::optional<T>& other) {
    // Two equal values pass, so gym 2 merged with gym 2 stays 2, while 2 with 3 throws. The check
    // comes before the assignment, which leaves the value as it was on a throw.
    if (value && other && *value != *other)
        throw InvalidOperationError("System cannot resolve merging of two different values");
    if (!value) value = other;
}

template<class T>
void MergeRecords(RecordList<T>& records, const RecordList<T>& others) {
    // Appends without looking for duplicates: a fighter changed in both sets appears twice, the
    // later record last. Whoever applies the list must go through it in order for the newest state
    // to win.
    if (!others.IsMissing()) records.Emplace().insert(records.end(), others.begin(), others.end());
}

template<class T>
void MergeIds(Nullable<std::vector<T>>& ids, const Nullable<std::vector<T>>& others) {
    if (others.IsMissing()) return;
    if (ids.IsMissing()) {
        // With nothing to compare against, the list is copied whole, including any id that it
        // repeats.
        ids = others;
        return;
    }
    // Keeps the order of first appearance: {5, 7} merged with {7, 9} gives {5, 7, 9}. The search
    // is linear, which suits short lists.
    for (T id : others)
        if (std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
}

template<class K, class V>
void MergeMap(Nullable<OrderedMap<K, V>>& map, const Nullable<OrderedMap<K, V>>& others, bool mayRepeat) {
    if (others.IsMissing()) return;
    // Checks all keys before the second loop writes any, so a throw leaves the map unchanged.
    for (const auto& [key, value] : others)
        if (!mayRepeat && map.Contains(key))
            throw InvalidOperationError("System cannot resolve merging of two keys of the same type");
    // A repeated key takes the later value, not a sum: a score of 10 followed by 12.5 becomes
    // 12.5. If others is present but empty, nothing is written.
    for (const auto& [key, value] : others)
        map.Emplace()[key] = value;
}

// Later members replace earlier ones.
void MergeBonuses(Record<UserBonusesDTO>& bonuses, const Record<UserBonusesDTO>& others) {
    if (!others) return;
    // Creates a separate object instead of sharing the other one, so writing to it later does not
    // alter the other change set.
    if (!bonuses) bonuses = std::make_shared<UserBonusesDTO>();
    // Sets one member at a time from a dictionary with a single entry. Null values are skipped, so
    // a bonus absent from the later set does not erase the earlier one.
    for (const auto& [code, value] : ServerOperationMapper::ToDictionary(*others))
        if (!value.IsNull()) ServerOperationMapper::SetObjectFromDictionary({{code, value}}, *bonuses);
}

}

// Members are merged one after another, so if a helper throws, those handled before it keep their
// merged content. Discard the receiver in that case rather than merging again, which would append
// the same records twice.
void ChangePropertiesDTO::Merge(const ChangePropertiesDTO& other) {
    MergeValue(AddedGymType, other.AddedGymType);
    MergeRecords(AddedRestingFighters, other.AddedRestingFighters);
    MergeRecords(ChangedCountableItems, other.ChangedCountableItems);
    MergeRecords(ChangedFighters, other.ChangedFighters);
    MergeRecords(ChangedFighterSkills, other.ChangedFighterSkills);
    MergeRecords(ChangedFighterStatistics, other.ChangedFighterStatistics);
    // The same game plan in both sets throws even if its tactics are equal, since only the keys
    // are compared.
    MergeMap(ChangedFighterTactics, other.ChangedFighterTactics, false);
    MergeRecords(ChangedFighterTalents, other.ChangedFighterTalents);
    MergeRecords(ChangedFighterDisciplines, other.ChangedFighterDisciplines);
    MergeValue(ChangedGym, other.ChangedGym);
    MergeRecords(ChangedGymItems, other.ChangedGymItems);
    MergeRecords(ChangedGymTrainers, other.ChangedGymTrainers);
    MergeRecords(ChangedTrainings, other.ChangedTrainings);
    MergeRecords(ChangedUserQuests, other.ChangedUserQuests);
    // Deleted ids are not matched against changed records: after a merge, a fighter can be in both
    // ChangedFighters and DeletedFighterIds.
    MergeIds(DeletedFighterIds, other.DeletedFighterIds);
    MergeIds(DeletedGymItemIds, other.DeletedGymItemIds);
    MergeIds(DeletedTrainingFighterIds, other.DeletedTrainingFighterIds);
    MergeRecords(ChangedFighterMoveStatistics, other.ChangedFighterMoveStatistics);
    MergeIds(DeletedGymTrainerIds, other.DeletedGymTrainerIds);
    MergeRecords(ChangedUserDailyMilestones, other.ChangedUserDailyMilestones);
    MergeRecords(ChangedUserDisciplines, other.ChangedUserDisciplines);
    MergeRecords(ChangedUnlocks, other.ChangedUnlocks);
    // Repeats are allowed here because a later score for an event replaces the earlier one.
    MergeMap(EventScoreUpdated, other.EventScoreUpdated, true);
    MergeIds(UnlockedAssets, other.UnlockedAssets);
    MergeBonuses(ChangedUserBonuses, other.ChangedUserBonuses);
    MergeIds(DeletedUserDisciplineIds, other.DeletedUserDisciplineIds);
}

}
