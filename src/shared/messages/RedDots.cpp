#include "shared/messages/RedDots.h"

namespace tolvex {

DESCRIBE(RedDotNotificationsDataDTO) {
    d.Member(1, "RedDotNotifications", &RedDotNotificationsDataDTO::RedDotNotifications)
        .Member(2, "RecentAllPrivateMessagesDates", &RedDotNotificationsDataDTO::RecentAllPrivateMessagesDates,
                Optional)
        .Member(3, "RecentSentFromOtherPrivateMessagesDates",
                &RedDotNotificationsDataDTO::RecentSentFromOtherPrivateMessagesDates, Optional);
}

DESCRIBE(GetRedDotNotificationsDataRequest) {
    d.Base<BaseRequest>().Member(1, "RedDotType", &GetRedDotNotificationsDataRequest::RedDotType);
}

DESCRIBE(GetRedDotNotificationsDataResponse) {
    d.Base<BaseResponse>().Member(1, "RedDotNotificationsDataDto",
                                  &GetRedDotNotificationsDataResponse::RedDotNotificationsDataDto);
}

}
