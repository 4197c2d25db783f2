/*
 * Describes the messages that read the gym stash, collect from it and set its priorities. Of their
 * members, just IsBoosted in GetFromStashRequest may be left out; CollectGymstashRequest requires
 * its flag.
 */
#include "shared/messages/GymStash.h"

namespace tolvex {

DESCRIBE(GetGymstashRequest, BaseRequest) {}

DESCRIBE(GetGymstashResponse, BaseResponse) {
    MEMBER(1, LastCalculated);
    MEMBER(2, LastCollected);
    MEMBER(3, Stash);
    MEMBER(4, ItemPriority);
}

DESCRIBE(CollectGymstashRequest, BaseRequest) {
    MEMBER(1, IsBoosted);
}

DESCRIBE(CollectGymstashResponse, BaseResponse) {}

DESCRIBE(SetGymstashPriorityRequest, BaseRequest) {
    MEMBER(1, ItemPriority);
}

DESCRIBE(SetGymstashPriorityResponse, BaseResponse) {}

DESCRIBE(GetFromStashRequest, BaseRequest) {
    MEMBER(1, IsBoosted, Optional);
}

DESCRIBE(GetFromStashResponse, BaseResponse) {}

}
