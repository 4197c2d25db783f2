#include "shared/messages/Chat.h"

#include "shared/messages/Friends.h"

namespace tolvex {

DESCRIBE(ChatMessageDTO) {
    d.Member(1, "Created", &ChatMessageDTO::Created)
        .Member(2, "GymName", &ChatMessageDTO::GymName)
        .Member(3, "ManagerName", &ChatMessageDTO::ManagerName)
        .Member(4, "MessageBytes", &ChatMessageDTO::MessageBytes)
        .Member(5, "AuthorizationLevel", &ChatMessageDTO::AuthorizationLevel)
        .Member(6, "NameColor", &ChatMessageDTO::NameColor, Optional)
        .Member(7, "UserId", &ChatMessageDTO::UserId)
        .Member(8, "ChannelKey", &ChatMessageDTO::ChannelKey)
        .Member(9, "AvatarId", &ChatMessageDTO::AvatarId, Optional)
        .Member(10, "VipBadgeId", &ChatMessageDTO::VipBadgeId, Optional)
        .Member(11, "TeamId", &ChatMessageDTO::TeamId, Optional)
        .Member(12, "TeamTag", &ChatMessageDTO::TeamTag, Optional)
        .Member(13, "LockKey", &ChatMessageDTO::LockKey, Optional)
        .Member(14, "MessageArgs", &ChatMessageDTO::MessageArgs, Optional)
        .Member(15, "MessageId", &ChatMessageDTO::MessageId, Optional)
        .Member(16, "BadgeIds", &ChatMessageDTO::BadgeIds, Optional);
}

DESCRIBE(ChatChannelDataDTO) {
    d.Member(1, "ChannelKey", &ChatChannelDataDTO::ChannelKey)
        .Member(2, "History", &ChatChannelDataDTO::History, Optional)
        .Member(3, "FriendDto", &ChatChannelDataDTO::FriendDto, Optional);
}

DESCRIBE(ChatUserDTO) {
    d.Member(1, "UserID", &ChatUserDTO::UserID)
        .Member(2, "GymName", &ChatUserDTO::GymName)
        .Member(3, "ManagerName", &ChatUserDTO::ManagerName)
        .Member(4, "SelectedAvatarId", &ChatUserDTO::SelectedAvatarId, Optional);
}

DESCRIBE(JoinChatChannelRequest) {
    d.Base<BaseRequest>()
        .Member(1, "Channels", &JoinChatChannelRequest::Channels)
        .Member(2, "Passwords", &JoinChatChannelRequest::Passwords, Optional);
}

DESCRIBE(JoinChatChannelResponse) {
    d.Base<BaseResponse>().Member(4, "ChatChannels", &JoinChatChannelResponse::ChatChannels);
}

DESCRIBE(PublicChatSendRequest) {
    d.Base<BaseRequest>()
        .Member(1, "Message", &PublicChatSendRequest::Message)
        .Member(2, "Channel", &PublicChatSendRequest::Channel);
}

DESCRIBE(PublicChatSendResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(GetPrivateChannelsRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetPrivateChannelsResponse) {
    d.Base<BaseResponse>().Member(1, "PrivateChatChannels", &GetPrivateChannelsResponse::PrivateChatChannels);
}

DESCRIBE(GetPrivateChannelFullChatRequest) {
    d.Base<BaseRequest>()
        .Member(1, "ChannelId", &GetPrivateChannelFullChatRequest::ChannelId)
        .Member(2, "FriendId", &GetPrivateChannelFullChatRequest::FriendId);
}

DESCRIBE(GetPrivateChannelFullChatResponse) {
    d.Base<BaseResponse>().Member(2, "History", &GetPrivateChannelFullChatResponse::History);
}

DESCRIBE(SendPrivateChatRequest) {
    d.Base<BaseRequest>()
        .Member(1, "Message", &SendPrivateChatRequest::Message)
        .Member(2, "ToUserId", &SendPrivateChatRequest::ToUserId);
}

DESCRIBE(SendPrivateChatResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(DeletePrivateChatRequest) {
    d.Base<BaseRequest>().Member(1, "FriendId", &DeletePrivateChatRequest::FriendId);
}

DESCRIBE(DeletePrivateChatResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(ChatIgnoreListRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(ChatIgnoreListResponse) {
    d.Base<BaseResponse>().Member(1, "List", &ChatIgnoreListResponse::List, Optional);
}

DESCRIBE(ChatIgnoreRequest) {
    d.Base<BaseRequest>()
        .Member(1, "UserId", &ChatIgnoreRequest::UserId)
        .Member(2, "ActionId", &ChatIgnoreRequest::ActionId);
}

DESCRIBE(ChatIgnoreResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(GetUnreadMessageCountsRequest) {
    d.Base<BaseRequest>().Member(1, "ChannelReadDates", &GetUnreadMessageCountsRequest::ChannelReadDates, Optional);
}

DESCRIBE(GetUnreadMessageCountsResponse) {
    d.Base<BaseResponse>().Member(1, "ChannelMessageCounts", &GetUnreadMessageCountsResponse::ChannelMessageCounts,
                                  Optional);
}

}
