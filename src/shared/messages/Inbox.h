/*
 * Declares an inbox message and the requests around it. GetInboxRequest fetches a part of the
 * list, and the Id of a message found there becomes the MessageId for marking it read, marking it
 * collected or deleting it. These replies add nothing to BaseResponse, so they don't carry the
 * changed message back.
 */
#pragma once

#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex {

struct CountableItemDTO;

struct InboxMessageDTO {
    std::int64_t Id = 0;
    std::int64_t Sent = 0; // as DateTime::Ticks
    // The type matches the parameter of CountableItemDTO::ToItemIdCountArray, so the rewards can
    // be converted directly once Items.h is included.
    RecordList<CountableItemDTO> Rewards;
    bool Read = false;
    // Separate from Read, with its own request: marking a message read doesn't say that its
    // rewards were collected.
    bool Collected = false;
    std::int64_t Expires = 0; // as DateTime::Ticks
    std::string Content;
    std::string ContentKey;
    std::string Title;
    std::string TitleKey;
    std::int32_t MessageTypeId = 0;
    std::vector<std::string> TitleArguments;
    std::vector<std::string> ContentArguments;
    std::int64_t AssociatedId = 0;

    DESCRIBED(InboxMessageDTO)
};

struct GetInboxRequest : BaseRequest {
    // Starts at 0, so a caller has to set the number of messages wanted. With Count 20, the second
    // page has Offset 20.
    std::int32_t Count = 0;
    std::int32_t Offset = 0;

    DESCRIBED(GetInboxRequest)
};

struct GetInboxResponse : BaseResponse {
    RecordList<InboxMessageDTO> Messages;

    DESCRIBED(GetInboxResponse)
};

struct MarkInboxMessageReadRequest : BaseRequest {
    std::int64_t MessageId = 0;

    DESCRIBED(MarkInboxMessageReadRequest)
};

struct MarkInboxMessageReadResponse : BaseResponse {
    DESCRIBED(MarkInboxMessageReadResponse)
};

struct MarkInboxMessageCollectedRequest : BaseRequest {
    std::int64_t MessageId = 0;

    DESCRIBED(MarkInboxMessageCollectedRequest)
};

struct MarkInboxMessageCollectedResponse : BaseResponse {
    DESCRIBED(MarkInboxMessageCollectedResponse)
};

struct DeleteInboxMessageRequest : BaseRequest {
    std::int64_t MessageId = 0;

    DESCRIBED(DeleteInboxMessageRequest)
};

struct DeleteInboxMessageResponse : BaseResponse {
    DESCRIBED(DeleteInboxMessageResponse)
};

}
