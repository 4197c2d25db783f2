#pragma once

#include "shared/messages/Quests.h"
#include "shared/tables/IDayQuest.h"

namespace tolvex {

// A quest as the server last told it, with its row of the static data, which may be missing.
class UserQuest : public UserQuestDTO {
public:
    UserQuest(const UserQuestDTO& record, RowPointer<IDayQuest> row);
    // Finds the row by the quest's id.
    explicit UserQuest(const UserQuestDTO& record);

    const RowPointer<IDayQuest>& StorageData() const { return storageData; }
    // A missing row does not replace one that was known.
    void RefreshStorageData(RowPointer<IDayQuest> row);
    static RowPointer<IDayQuest> FindStorageData(std::int16_t storageQuestId);

    QuestType Type() const { return storageData ? storageData->Type : QuestType::None; }
    std::int32_t ActionCount() const { return storageData ? storageData->ActionCount : 0; }
    QuestAction ActionCode() const { return storageData ? storageData->GetActionCode() : QuestAction::None; }

    // What it brings this player.
    ItemIdCounts Rewards() const;

    // With its numbers filled in. Without a row they are empty.
    std::string LocalizedName() const;
    std::string LocalizedDiscription() const;
    // Whether "2 / 3" says how far it is; the others are done or not.
    bool QuestProgressIsNumberBased() const;

    bool IsInProgress() const { return QuestStatus == tolvex::QuestStatus::InProgress; }
    bool IsCompleted() const { return QuestStatus == tolvex::QuestStatus::Complete; }
    bool IsRewarded() const { return QuestStatus == tolvex::QuestStatus::Rewarded; }
    bool IsWatchAd() const { return ActionCode() == QuestAction::WatchAd; }

private:
    RowPointer<IDayQuest> storageData;
};

using UserQuestPointer = std::shared_ptr<UserQuest>;

}
