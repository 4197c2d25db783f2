#include "shared/messages/Inbox.h"

#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(InboxMessageDTO) {
    d.Member(1, "Id", &InboxMessageDTO::Id)
        .Member(2, "Sent", &InboxMessageDTO::Sent)
        .Member(3, "Rewards", &InboxMessageDTO::Rewards)
        .Member(4, "Read", &InboxMessageDTO::Read)
        .Member(5, "Collected", &InboxMessageDTO::Collected)
        .Member(6, "Expires", &InboxMessageDTO::Expires)
        .Member(7, "Content", &InboxMessageDTO::Content)
        .Member(8, "ContentKey", &InboxMessageDTO::ContentKey)
        .Member(9, "Title", &InboxMessageDTO::Title)
        .Member(10, "TitleKey", &InboxMessageDTO::TitleKey)
        .Member(11, "MessageTypeId", &InboxMessageDTO::MessageTypeId)
        .Member(12, "TitleArguments", &InboxMessageDTO::TitleArguments)
        .Member(13, "ContentArguments", &InboxMessageDTO::ContentArguments)
        .Member(14, "AssociatedId", &InboxMessageDTO::AssociatedId);
}

DESCRIBE(GetInboxRequest) {
    d.Base<BaseRequest>().Member(1, "Count", &GetInboxRequest::Count).Member(2, "Offset", &GetInboxRequest::Offset);
}

DESCRIBE(GetInboxResponse) {
    d.Base<BaseResponse>().Member(1, "Messages", &GetInboxResponse::Messages);
}

DESCRIBE(MarkInboxMessageReadRequest) {
    d.Base<BaseRequest>().Member(1, "MessageId", &MarkInboxMessageReadRequest::MessageId);
}

DESCRIBE(MarkInboxMessageReadResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(MarkInboxMessageCollectedRequest) {
    d.Base<BaseRequest>().Member(1, "MessageId", &MarkInboxMessageCollectedRequest::MessageId);
}

DESCRIBE(MarkInboxMessageCollectedResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(DeleteInboxMessageRequest) {
    d.Base<BaseRequest>().Member(1, "MessageId", &DeleteInboxMessageRequest::MessageId);
}

DESCRIBE(DeleteInboxMessageResponse) {
    d.Base<BaseResponse>();
}

}
