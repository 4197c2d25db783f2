/*
 * Defines the chat messages and the records they share. ChatMessageDTO is a single message;
 * ChatChannelDataDTO groups messages by channel and is returned both when joining channels and
 * when listing private ones. The full history of one private chat comes from a separate request.
 * Public messages are addressed by channel name, private ones by user id, and the unread counts by
 * a string key per channel.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/enums/Badges.h"
#include "shared/enums/UserAuthorizationLevel.h"
#include "shared/protocol/As.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// Enough for a record member; Chat.cpp includes the full definition before describing the type
// that uses it.
struct FriendDTO;

struct ChatMessageDTO {
    std::int32_t Created = 0;
    std::string GymName;
    std::string ManagerName;
    // Text arrives here as bytes, while the send requests take a std::string. The size counts
    // bytes, not characters: "é" takes two. There is no terminating zero to rely on, so decode
    // with the size.
    std::vector<std::uint8_t> MessageBytes; // UTF-8
    As<UserAuthorizationLevel, std::uint8_t> AuthorizationLevel;
    std::optional<std::int32_t> NameColor; // if empty, the color of the authorization level is used
    std::int64_t UserId = 0;
    std::string ChannelKey;
    std::optional<std::int32_t> AvatarId;
    std::int32_t VipBadgeId = 0;
    std::int64_t TeamId = 0;
    Nullable<std::string> TeamTag;
    Nullable<std::string> LockKey;
    Nullable<std::string> MessageArgs;
    Nullable<std::string> MessageId;
    // Can be missing altogether, which is a different state from an empty list.
    Nullable<std::vector<Badges>> BadgeIds;

    DESCRIBED(ChatMessageDTO)
};

struct ChatChannelDataDTO {
    std::string ChannelKey;
    RecordList<ChatMessageDTO> History;
    // May be empty, so check it before reading the friend's data.
    Record<FriendDTO> FriendDto;

    DESCRIBED(ChatChannelDataDTO)
};

struct ChatUserDTO {
    // Spelled UserID, unlike UserId in ChatMessageDTO, so a template that accesses this member by
    // name cannot serve both types.
    std::int64_t UserID = 0;
    std::string GymName;
    std::string ManagerName;
    std::optional<std::int32_t> SelectedAvatarId;

    DESCRIBED(ChatUserDTO)
};

struct JoinChatChannelRequest : BaseRequest {
    std::vector<std::string> Channels;
    // The whole list can be missing, so channels can be joined without sending passwords.
    Nullable<std::vector<std::string>> Passwords;

    DESCRIBED(JoinChatChannelRequest)
};

struct JoinChatChannelResponse : BaseResponse {
    RecordList<ChatChannelDataDTO> ChatChannels;

    DESCRIBED(JoinChatChannelResponse)
};

struct PublicChatSendRequest : BaseRequest {
    std::string Message;
    std::string Channel;

    DESCRIBED(PublicChatSendRequest)
};

struct PublicChatSendResponse : BaseResponse {
    DESCRIBED(PublicChatSendResponse)
};

struct GetPrivateChannelsRequest : BaseRequest {
    DESCRIBED(GetPrivateChannelsRequest)
};

struct GetPrivateChannelsResponse : BaseResponse {
    RecordList<ChatChannelDataDTO> PrivateChatChannels;

    DESCRIBED(GetPrivateChannelsResponse)
};

struct GetPrivateChannelFullChatRequest : BaseRequest {
    // Text, while FriendId is a number. The request has room for both, and nothing here derives
    // one from the other.
    std::string ChannelId;
    std::int64_t FriendId = 0;

    DESCRIBED(GetPrivateChannelFullChatRequest)
};

struct GetPrivateChannelFullChatResponse : BaseResponse {
    RecordList<ChatMessageDTO> History;

    DESCRIBED(GetPrivateChannelFullChatResponse)
};

struct SendPrivateChatRequest : BaseRequest {
    std::string Message;
    std::int64_t ToUserId = 0;

    DESCRIBED(SendPrivateChatRequest)
};

struct SendPrivateChatResponse : BaseResponse {
    DESCRIBED(SendPrivateChatResponse)
};

struct DeletePrivateChatRequest : BaseRequest {
    std::int64_t FriendId = 0;

    DESCRIBED(DeletePrivateChatRequest)
};

struct DeletePrivateChatResponse : BaseResponse {
    DESCRIBED(DeletePrivateChatResponse)
};

struct ChatIgnoreListRequest : BaseRequest {
    DESCRIBED(ChatIgnoreListRequest)
};

struct ChatIgnoreListResponse : BaseResponse {
    RecordList<ChatUserDTO> List;

    DESCRIBED(ChatIgnoreListResponse)
};

struct ChatIgnoreRequest : BaseRequest {
    std::int64_t UserId = 0;
    // The initial 0 is neither of the two actions, so a sender has to set it.
    std::uint8_t ActionId = 0; // 1 ignores the user, 2 stops ignoring them

    DESCRIBED(ChatIgnoreRequest)
};

struct ChatIgnoreResponse : BaseResponse {
    DESCRIBED(ChatIgnoreResponse)
};

struct GetUnreadMessageCountsRequest : BaseRequest {
    // The answer has the same shape, with a count in place of the time. Match the two maps by key,
    // and expect that a key may be absent from the answer.
    Nullable<OrderedMap<std::string, std::int32_t>> ChannelReadDates; // when the player last read each channel

    DESCRIBED(GetUnreadMessageCountsRequest)
};

struct GetUnreadMessageCountsResponse : BaseResponse {
    Nullable<OrderedMap<std::string, std::int32_t>> ChannelMessageCounts;

    DESCRIBED(GetUnreadMessageCountsResponse)
};

}
