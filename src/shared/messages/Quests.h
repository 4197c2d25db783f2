#pragma once

#include "base/core/OrderedMap.h"
#include "shared/enums/QuestStatus.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Nullable.h"

#include <cstdint>

namespace tolvex {

struct UserQuestDTO {
    std::int32_t CompletedAt = 0;
    std::int32_t Progress = 0;
    tolvex::QuestStatus QuestStatus{};
    std::int16_t StorageQuestId = 0;
    std::int32_t ResetsAt = 0;

    // Ids above 10,000 belong to the table of quest items, the others to that of quests.
    bool IsStorageQuestItem() const { return StorageQuestId > 10000; }
    // Takes over the state; the time of the reset stays.
    void Update(const UserQuestDTO& other);

    DESCRIBED(UserQuestDTO)
};

struct CollectQuestRewardRequest : BaseRequest {
    std::int16_t StorageQuestId = 0;

    DESCRIBED(CollectQuestRewardRequest)
};

struct CollectQuestRewardResponse : BaseResponse {
    Nullable<OrderedMap<std::int32_t, std::int32_t>> TempDeals; // deal and the end of its time

    DESCRIBED(CollectQuestRewardResponse)
};

}
