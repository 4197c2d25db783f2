#include "shared/messages/GymStash.h"

namespace tolvex {

DESCRIBE(GetGymstashRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetGymstashResponse) {
    d.Base<BaseResponse>()
        .Member(1, "LastCalculated", &GetGymstashResponse::LastCalculated)
        .Member(2, "LastCollected", &GetGymstashResponse::LastCollected)
        .Member(3, "Stash", &GetGymstashResponse::Stash)
        .Member(4, "ItemPriority", &GetGymstashResponse::ItemPriority);
}

DESCRIBE(CollectGymstashRequest) {
    d.Base<BaseRequest>().Member(1, "IsBoosted", &CollectGymstashRequest::IsBoosted);
}

DESCRIBE(CollectGymstashResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(SetGymstashPriorityRequest) {
    d.Base<BaseRequest>().Member(1, "ItemPriority", &SetGymstashPriorityRequest::ItemPriority);
}

DESCRIBE(SetGymstashPriorityResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(GetFromStashRequest) {
    d.Base<BaseRequest>().Member(1, "IsBoosted", &GetFromStashRequest::IsBoosted, Optional);
}

DESCRIBE(GetFromStashResponse) {
    d.Base<BaseResponse>();
}

}
