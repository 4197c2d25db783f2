/*
 * Describes the members of the quest messages by number and brings an existing quest up to a newer
 * state.
 */
#include "shared/messages/Quests.h"

namespace tolvex {

DESCRIBE(UserQuestDTO) {
    MEMBER(1, CompletedAt, Optional);
    MEMBER(2, Progress);
    MEMBER(3, QuestStatus);
    MEMBER(4, StorageQuestId);
    MEMBER(5, ResetsAt);
}

// Members are copied one by one, so a member added to the struct keeps its old value until it is
// copied here too.
void UserQuestDTO::Update(const UserQuestDTO& other) {
    StorageQuestId = other.StorageQuestId;
    QuestStatus = other.QuestStatus;
    CompletedAt = other.CompletedAt;
    Progress = other.Progress;
}

DESCRIBE(CollectQuestRewardRequest, BaseRequest) {
    MEMBER(1, StorageQuestId);
}

DESCRIBE(CollectQuestRewardResponse, BaseResponse) {
    MEMBER(1, TempDeals, Optional);
}

}
