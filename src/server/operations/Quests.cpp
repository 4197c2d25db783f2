#include "server/operations/Quests.h"

#include "server/Adds.h"
#include "server/operations/Report.h"
#include "shared/data/Storage.h"
#include "shared/messages/Login.h"
#include "shared/tables/QuestGSI.h"

namespace tolvex::server {

DESCRIBE(QuestState) {
    d.Field("Quests", &QuestState::Quests);
}

namespace {

// A chapter of the manager's story goes on with all its quests.
void BeginChapter(Player& player, std::int16_t chapter, bool halfWay) {
    const auto& rows = *Storage::GetGrid<QuestGSI>();
    std::vector<std::int16_t> ids = rows.Get(chapter)->QuestIds;
    ids.push_back(chapter);
    for (const std::int16_t id : ids) {
        UserQuestDTO& quest = player.Get<QuestState>().Quests.emplace_back();
        quest.StorageQuestId = id;
        quest.QuestStatus = QuestStatus::InProgress;
        if (halfWay && id != chapter) quest.Progress = rows.Get(id)->ActionCount / 2;
    }
}

}

static const Adds<AccountStart> firstChapter([](Player& player, AccountStart& start) {
    if (start.IsTutorialDone || start.IsSeasoned) BeginChapter(player, start.IsSeasoned ? 400 : 100, start.IsSeasoned);
});

static const Adds<LoginBatchResponse> quests([](Player& player, LoginBatchResponse& response) {
    response.UserQuests = Records(player.Get<QuestState>().Quests);
});

}
