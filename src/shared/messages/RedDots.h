/*
 * Asks for the red dots of one RedDotType and returns a number for each type, with two maps of
 * message dates that may be missing.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/enums/RedDotType.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <string>

namespace tolvex {

struct RedDotNotificationsDataDTO {
    OrderedMap<RedDotType, std::int32_t> RedDotNotifications;
    Nullable<OrderedMap<std::string, std::int32_t>> RecentAllPrivateMessagesDates;
    Nullable<OrderedMap<std::string, std::int32_t>> RecentSentFromOtherPrivateMessagesDates;

    DESCRIBED(RedDotNotificationsDataDTO)
};

struct GetRedDotNotificationsDataRequest : BaseRequest {
    /* The type is qualified because the member bears the same name and would otherwise hide it
       inside the struct. */
    tolvex::RedDotType RedDotType{};

    DESCRIBED(GetRedDotNotificationsDataRequest)
};

struct GetRedDotNotificationsDataResponse : BaseResponse {
    Record<RedDotNotificationsDataDTO> RedDotNotificationsDataDto;

    DESCRIBED(GetRedDotNotificationsDataResponse)
};

}
