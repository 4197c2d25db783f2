#pragma once

#include "base/core/Event.h"
#include "client/link/FailCallback.h"
#include "client/link/PropertyChanges.h"
#include "client/player/UserQuests.h"

namespace tolvex {

// Receives the player's quests from the server and claims their rewards. The quests are stored in
// UserController::UserQuests().
class AchievementManager {
public:
    using Records = ChangedRecords<UserQuestDTO>;

    // Raised after a login. Later changes send a QuestsUpdatedGM.
    static Event<>& OnQuestsLoaded();
    static void SetQuests(const Records& records);
    static void UpdateQuests(const Records& records);
    // Call after the static data was replaced.
    static void RefreshQuestsStorageData();

    // Null when there is none.
    static UserQuestPointer GetQuestData(std::int16_t id);
    static UserQuests::Quests GetStoryQuests();
    // A tutorial quest has a reward to claim.
    static bool HasClaimableQuests();
    // The items or skills that the current tutorial quests of this kind require. Empty if one of them accepts any.
    static std::vector<std::int16_t> GetProgressQuestItemIDs(QuestAction action);

    // The daily tasks; those with a reward to claim come first.
    static UserQuests::Quests GetAllDailyObjectives();
    // Whether a daily task or one of their chests has a reward to collect.
    static bool HasUnclaimedDailyReward();

    // One tier of each achievement, in the same order.
    static UserQuests::Quests RefreshFilteredAchievements();
    static std::int32_t GetMaxNumberOfTierInAchievement(const UserQuest& quest);

    // Shows errors to the player.
    static void ClaimQuestRewards(std::int16_t questId, const Delegate<bool>& done);
    // `onSuccess` runs after the player's state was updated. The caller has to show errors.
    static void SendClaimQuestOperation(std::int16_t questId, const Delegate<>& onSuccess, const FailCallback& onFail);
};

}
