#include "shared/messages/Quests.h"

namespace tolvex {

DESCRIBE(UserQuestDTO) {
    d.Member(1, "CompletedAt", &UserQuestDTO::CompletedAt, Optional)
        .Member(2, "Progress", &UserQuestDTO::Progress)
        .Member(3, "QuestStatus", &UserQuestDTO::QuestStatus)
        .Member(4, "StorageQuestId", &UserQuestDTO::StorageQuestId)
        .Member(5, "ResetsAt", &UserQuestDTO::ResetsAt);
}

void UserQuestDTO::Update(const UserQuestDTO& other) {
    StorageQuestId = other.StorageQuestId;
    QuestStatus = other.QuestStatus;
    CompletedAt = other.CompletedAt;
    Progress = other.Progress;
}

DESCRIBE(CollectQuestRewardRequest) {
    d.Base<BaseRequest>().Member(1, "StorageQuestId", &CollectQuestRewardRequest::StorageQuestId);
}

DESCRIBE(CollectQuestRewardResponse) {
    d.Base<BaseResponse>().Member(1, "TempDeals", &CollectQuestRewardResponse::TempDeals, Optional);
}

}
