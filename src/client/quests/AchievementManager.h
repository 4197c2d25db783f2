#pragma once

#include "base/core/Event.h"
#include "client/link/PropertyChanges.h"
#include "client/player/UserQuests.h"

namespace tolvex {

// What the server tells of the player's quests, and how he takes their rewards. They lie in UserController::UserQuests().
class AchievementManager {
public:
    using Records = ChangedRecords<UserQuestDTO>;

    // Of a player who has just come. What changes later is told by a QuestsUpdatedGM.
    static Event<>& OnQuestsLoaded();
    static void SetQuests(const Records& records);
    static void UpdateQuests(const Records& records);
    // After the rows of the static data were replaced.
    static void RefreshQuestsStorageData();

    // Null when there is none.
    static UserQuestPointer GetQuestData(std::int16_t id);
    static UserQuests::Quests GetStoryQuests();
    // A first step's reward waits.
    static bool HasClaimableQuests();
    // What his first steps of this kind name: rows of the table of items, or the skills to train. Nothing where one of them
    // leaves it open.
    static std::vector<std::int16_t> GetProgressQuestItemIDs(QuestAction action);

    // The tasks of the day: what waits for its reward first.
    static UserQuests::Quests GetAllDailyObjectives();

    // One of each kind, likewise.
    static UserQuests::Quests RefreshFilteredAchievements();
    static std::int32_t GetMaxNumberOfTierInAchievement(const UserQuest& quest);

    // Tells the player what went wrong.
    static void ClaimQuestRewards(std::int16_t questId, const Delegate<bool>& done);
    // `onSuccess` runs when the player has what it brought him. Nobody else tells him of a failure.
    static void SendClaimQuestOperation(std::int16_t questId, const Delegate<>& onSuccess,
                                        const Delegate<std::int16_t>& onFail);
};

}
