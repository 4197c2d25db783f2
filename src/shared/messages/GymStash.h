/*
 * Declares the messages for reading the gym stash, collecting from it and changing its priorities.
 * ItemPriority has the same type in the reply and in the priority request, so a received map can
 * be edited and sent back.
 */
#pragma once

#include "base/core/DateTime.h"
#include "base/core/OrderedMap.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"

#include <cstdint>
#include <optional>

namespace tolvex {

struct GetGymstashRequest : BaseRequest {
    DESCRIBED(GetGymstashRequest)
};

struct GetGymstashResponse : BaseResponse {
    DateTime LastCalculated;
    DateTime LastCollected;
    /* The amounts are doubles, so an entry can hold a fraction such as 2.5. */
    OrderedMap<std::int32_t, double> Stash;
    OrderedMap<std::int32_t, double> ItemPriority;

    DESCRIBED(GetGymstashResponse)
};

struct CollectGymstashRequest : BaseRequest {
    bool IsBoosted = false;

    DESCRIBED(CollectGymstashRequest)
};

struct CollectGymstashResponse : BaseResponse {
    DESCRIBED(CollectGymstashResponse)
};

struct SetGymstashPriorityRequest : BaseRequest {
    OrderedMap<std::int32_t, double> ItemPriority;

    DESCRIBED(SetGymstashPriorityRequest)
};

struct SetGymstashPriorityResponse : BaseResponse {
    DESCRIBED(SetGymstashPriorityResponse)
};

struct GetFromStashRequest : BaseRequest {
    /* Has three states: not given, false and true. Test has_value() before reading it, as the
       optional itself converts to true even when it holds false. */
    std::optional<bool> IsBoosted;

    DESCRIBED(GetFromStashRequest)
};

struct GetFromStashResponse : BaseResponse {
    DESCRIBED(GetFromStashResponse)
};

}
