/*
 * Brings the changes that the server reports into the player's state. The first `Apply` drops
 * messages for another player, reads the rest piece by piece and removes records that `LastTold`
 * knows to be outdated. The second hands each part that is present to its update step, through
 * `Pass`. Steps for the gym and the user's data are skipped while these aren't loaded, and a
 * failing step doesn't stop the following ones.
 */
#include "client/link/PropertyChanges.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/engine/Application.h"
#include "client/link/LastTold.h"
#include "shared/messages/ChangeMoment.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Items.h"
#include "shared/messages/Quests.h"
#include "shared/messages/UserBonuses.h"
#include "shared/protocol/ServerOperationMapper.h"

#include <algorithm>
#include <utility>

namespace tolvex {

namespace {

// These overloads let `Pass` treat the three kinds of optional members alike. `ValueOf` may only
// be called after `IsPresent` has returned true, since it dereferences without a check.
template<class T>
bool IsPresent(const std::optional<T>& member) {
    return member.has_value();
}
template<class C>
bool IsPresent(const Nullable<C>& member) {
    return !member.IsMissing();
}
template<class T>
bool IsPresent(const Record<T>& member) {
    return member != nullptr;
}

template<class T>
const T& ValueOf(const std::optional<T>& member) {
    return *member;
}
template<class C>
const C& ValueOf(const Nullable<C>& member) {
    return member;
}
template<class T>
const T& ValueOf(const Record<T>& member) {
    return *member;
}

// Removes records that are older than the known ones.
template<class T, class Id>
void KeepNews(RecordList<T>& records, Id T::* id, std::int64_t moment) {
    // The check also remembers the moment. If a fighter was last reported at 50, a record of 40 is
    // removed, while one of 50 or 60 stays. Classes are kept apart, so equal ids of a fighter and
    // a quest don't collide.
    std::erase_if(records,
                  [&](const Record<T>& record) { return !Session::Get<LastTold>().IsNews<T>((*record).*id, moment); });
}

// An exception ends this step alone; it is logged under the step's name, and the caller goes on
// with the next.
template<class Member, class Step>
void Pass(const Member& member, const Step& step) {
    if (!IsPresent(member)) return;
    try {
        step(ValueOf(member));
    } catch (...) {
        LogCaughtError(std::string(step.Name()).c_str());
    }
}

// Skips unreadable parts, so that the player gets the rest.
ChangePropertiesDTO Read(const ParameterDictionary& parameters) {
    ChangePropertiesDTO changes;
    for (const auto& [code, value] : parameters) {
        // Each entry is read in a call of its own, so that an error affects one member.
        try {
            ServerOperationMapper::SetObjectFromDictionary({{code, value}}, changes);
        } catch (...) {
            LogCaughtError("a change of the player's state");
            ServerOperationMapper::SetObjectFromDictionary({{code, {}}}, changes); // removes a partly read value
        }
    }
    return changes;
}

}

std::string PropertyChanges::GetChangePropertiesLogString(const ChangePropertiesDTO& changes) {
    std::string names;
    for (const Member& member : Description::Of<ChangePropertiesDTO>().Members()) {
        const void* value = member.In(&changes);
        // A plain number can't be null, so 0 counts as absent.
        const bool present = member.type->kind == Kind::Int32 ? *static_cast<const std::int32_t*>(value) != 0
                                                              : member.type->get(value) != nullptr;
        if (!present) continue;
        names += (names.empty() ? "" : ", ") + std::string(member.name);
        if (member.name != "ChangedCountableItems") continue;
        std::string ids;
        for (const auto& item : changes.ChangedCountableItems)
            ids += (ids.empty() ? "" : ",") + std::to_string(item->BaseItemId);
        names += " (" + ids + ")";
    }
    return names;
}

void PropertyChanges::Apply(const ParameterDictionary& parameters) {
    // Gives null when the message has no such code.
    const auto number = [&](std::uint8_t code) {
        const WireValue* const value = parameters.Find(code);
        return value ? value->As<std::int64_t>() : nullptr;
    };
    const auto* const player = number(ChangedPlayer);
    // The message may belong to a player who has logged out since. Without a player in the session
    // or in the message, nothing is compared.
    if (player && Session::UserId() != 0 && *player != Session::UserId()) return;
    ChangePropertiesDTO changes = Read(parameters);
    // Without a moment, nothing can be called outdated, and all records stay.
    if (const auto* const moment = number(ChangeMoment)) {
        KeepNews(changes.ChangedCountableItems, &CountableItemDTO::BaseItemId, *moment);
        KeepNews(changes.ChangedFighters, &FighterSimpleDTO::Id, *moment);
        KeepNews(changes.ChangedUserQuests, &UserQuestDTO::StorageQuestId, *moment);
    }
    Apply(changes);
}

void PropertyChanges::Apply(const ChangePropertiesDTO& changes) {
    // The names are only collected in the editor, as this goes through every member.
    if (Application::Get().isEditor)
        if (const std::string names = GetChangePropertiesLogString(changes); !names.empty())
            Log::i("UpdateChangedProperties: [" + names + "]", LogGroup::Operations);

    // The steps run in the order written here; for example, gym items are deleted before the
    // changed ones are updated.
    if (HasGym()) {
        Pass(changes.DeletedGymItemIds, DeleteGymItems);
        Pass(changes.ChangedGymItems, UpdateGymItems);
        Pass(changes.ChangedGymTrainers, UpdateGymTrainers);
        Pass(changes.ChangedTrainings, UpdateTrainings);
        Pass(changes.DeletedTrainingFighterIds, DeleteTrainings);
        Pass(changes.ChangedFighters, UpdateFighters);
        Pass(changes.ChangedFighterTactics, UpdateFighterTactics);
        Pass(changes.ChangedFighterTalents, UpdateFighterTalents);
        Pass(changes.ChangedFighterSkills, UpdateFighterSkills);
        Pass(changes.ChangedFighterMoveStatistics, UpdateMoveStatistics);
        Pass(changes.AddedRestingFighters, AddRestingFighters);
        Pass(changes.ChangedFighterStatistics, UpdateResultStatistics);
        Pass(changes.ChangedUserQuests, UpdateQuests);
        Pass(changes.DeletedGymTrainerIds, DeleteGymTrainers);
        // These two need the user's data as well as the gym.
        if (HasUserData()) {
            Pass(changes.ChangedUserDailyMilestones, UpdateDailyMilestones);
            Pass(changes.ChangedUserDisciplines, UpdateUserDisciplines);
        }
        Pass(changes.ChangedFighterDisciplines, UpdateFighterDisciplines);
        Pass(changes.DeletedFighterIds, DeleteFighters);
        Pass(changes.EventScoreUpdated, UpdateEventScores);
    }
    // Asked separately from the gym, so that items, unlocks and bonuses are updated even without
    // one.
    if (HasUserData()) {
        Pass(changes.ChangedCountableItems, UpdateCountableItems);
        Pass(changes.ChangedGym, ChangeGym);
        Pass(changes.ChangedUnlocks, UpdateUnlocks);
        Pass(changes.UnlockedAssets, UnlockAssets);
        Pass(changes.ChangedUserBonuses, UpdateUserBonuses);
        Pass(changes.DeletedUserDisciplineIds, DeleteUserDisciplines);
    }
    // The quests are passed a second time, after all the steps above, so that whoever is told
    // finds the other changes in place. This happens even without a gym or user data.
    Pass(changes.ChangedUserQuests, PublishQuests);
}

}
