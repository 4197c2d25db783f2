/*
 * Describes the inbox messages and the requests that list, mark and delete them. No member here is
 * Optional, so unused texts, keys and argument lists are still part of a message, as empty values.
 */
#include "shared/messages/Inbox.h"

#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(InboxMessageDTO) {
    MEMBER(1, Id);
    MEMBER(2, Sent);
    // The rewards are CountableItemDTO records, which is why Items.h is included: the header has
    // just a forward declaration of that type.
    MEMBER(3, Rewards);
    MEMBER(4, Read);
    MEMBER(5, Collected);
    MEMBER(6, Expires);
    MEMBER(7, Content);
    MEMBER(8, ContentKey);
    MEMBER(9, Title);
    MEMBER(10, TitleKey);
    MEMBER(11, MessageTypeId);
    MEMBER(12, TitleArguments);
    MEMBER(13, ContentArguments);
    MEMBER(14, AssociatedId);
}

DESCRIBE(GetInboxRequest, BaseRequest) {
    MEMBER(1, Count);
    MEMBER(2, Offset);
}

DESCRIBE(GetInboxResponse, BaseResponse) {
    MEMBER(1, Messages);
}

DESCRIBE(MarkInboxMessageReadRequest, BaseRequest) {
    MEMBER(1, MessageId);
}

DESCRIBE(MarkInboxMessageReadResponse, BaseResponse) {}

DESCRIBE(MarkInboxMessageCollectedRequest, BaseRequest) {
    MEMBER(1, MessageId);
}

DESCRIBE(MarkInboxMessageCollectedResponse, BaseResponse) {}

DESCRIBE(DeleteInboxMessageRequest, BaseRequest) {
    MEMBER(1, MessageId);
}

DESCRIBE(DeleteInboxMessageResponse, BaseResponse) {}

}
