#pragma once

#include "shared/messages/Quests.h"
#include "shared/tables/IDayQuest.h"

namespace tolvex {

// A quest as the server last sent it, with its row of the static data, which may be missing.
class UserQuest : public UserQuestDTO {
public:
    UserQuest(const UserQuestDTO& record, RowPointer<IDayQuest> row);
    // Finds the row by the quest's id.
    explicit UserQuest(const UserQuestDTO& record);

    const RowPointer<IDayQuest>& StorageData() const { return storageData; }
    // A missing row doesn't replace a known one.
    void RefreshStorageData(RowPointer<IDayQuest> row);
    static RowPointer<IDayQuest> FindStorageData(std::int16_t storageQuestId);

    QuestType Type() const { return storageData ? storageData->Type : QuestType::None; }
    std::int32_t ActionCount() const { return storageData ? storageData->ActionCount : 0; }
    QuestAction ActionCode() const { return storageData ? storageData->GetActionCode() : QuestAction::None; }

    // The rewards for this player.
    ItemIdCounts Rewards() const;

    // With its numbers filled in; without a row these are empty.
    std::string LocalizedName() const;
    std::string LocalizedDiscription() const;
    // Whether the progress is shown as "2 / 3"; other quests are only done or not.
    bool QuestProgressIsNumberBased() const;
    // Only matters for trial events: there, such a quest is shown as done or not done, even if its action has a
    // number, as in "Buy a tier 3 gym".
    bool HasSingularProgress() const;

    bool IsInProgress() const { return QuestStatus == tolvex::QuestStatus::InProgress; }
    bool IsCompleted() const { return QuestStatus == tolvex::QuestStatus::Complete; }
    bool IsRewarded() const { return QuestStatus == tolvex::QuestStatus::Rewarded; }
    bool IsWatchAd() const { return ActionCode() == QuestAction::WatchAd; }

private:
    RowPointer<IDayQuest> storageData;
};

using UserQuestPointer = std::shared_ptr<UserQuest>;

}
