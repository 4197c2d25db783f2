/*
 * Joins a quest record with its table row, which is looked up by StorageQuestId unless the caller
 * passes one.
 */
#include "client/quests/UserQuest.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "shared/data/Storage.h"
#include "shared/tables/QuestGSI.h"
#include "shared/tables/QuestItemsGSI.h"
#include "shared/tables/QuestSkillsGSI.h"

namespace tolvex {

UserQuest::UserQuest(const UserQuestDTO& record, RowPointer<IDayQuest> row)
    : UserQuestDTO(record), storageData(std::move(row)) {
    // The object exists even so, and storageData stays null until RefreshStorageData gets a row.
    if (!storageData) Log::e(Format("Null storage data for quest: {0}", StorageQuestId));
}

UserQuest::UserQuest(const UserQuestDTO& record) : UserQuest(record, FindStorageData(record.StorageQuestId)) {}

void UserQuest::RefreshStorageData(RowPointer<IDayQuest> row) {
    // A null row keeps the earlier one.
    if (row) storageData = std::move(row);
}

RowPointer<IDayQuest> UserQuest::FindStorageData(std::int16_t storageQuestId) {
    // The first grid that has the id wins, in this order.
    if (const auto quest = Storage::GetGrid<QuestGSI>()->Get(storageQuestId)) return quest;
    if (const auto quest = Storage::GetGrid<QuestItemsGSI>()->Get(storageQuestId)) return quest;
    return Storage::GetGrid<QuestSkillsGSI>()->Get(storageQuestId);
}

}
