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

    // Ids above 10,000 belong to the table of quest items, all others to the table of quests.
    bool IsStorageQuestItem() const { return StorageQuestId > 10000; }
    // Copies the state, but keeps the time of the reset.
    void Update(const UserQuestDTO& other);

    DESCRIBED(UserQuestDTO)
};

struct CollectQuestRewardRequest : BaseRequest {
    std::int16_t StorageQuestId = 0;

    DESCRIBED(CollectQuestRewardRequest)
};

struct CollectQuestRewardResponse : BaseResponse {
    Nullable<OrderedMap<std::int32_t, std::int32_t>> TempDeals; // key: deal, value: its end time

    DESCRIBED(CollectQuestRewardResponse)
};

}
