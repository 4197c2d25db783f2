/*
 * Describes the red dot messages by number; the two date maps are marked Optional, the map of
 * notifications is not.
 */
#include "shared/messages/RedDots.h"

namespace tolvex {

DESCRIBE(RedDotNotificationsDataDTO) {
    MEMBER(1, RedDotNotifications);
    MEMBER(2, RecentAllPrivateMessagesDates, Optional);
    MEMBER(3, RecentSentFromOtherPrivateMessagesDates, Optional);
}

DESCRIBE(GetRedDotNotificationsDataRequest, BaseRequest) {
    MEMBER(1, RedDotType);
}

DESCRIBE(GetRedDotNotificationsDataResponse, BaseResponse) {
    MEMBER(1, RedDotNotificationsDataDto);
}

}
