/*
 * Binds the chat messages to their numeric codes, covering public channels, private chats, the
 * ignore list and unread counts. Codes are local to a type, so the same number means different
 * things in different messages, and the history of a channel has the same code in two types only
 * by coincidence.
 */
#include "shared/messages/Chat.h"

#include "shared/messages/Friends.h"

namespace tolvex {

DESCRIBE(ChatMessageDTO) {
    MEMBER(1, Created);
    MEMBER(2, GymName);
    MEMBER(3, ManagerName);
    MEMBER(4, MessageBytes);
    MEMBER(5, AuthorizationLevel);
    MEMBER(6, NameColor, Optional);
    MEMBER(7, UserId);
    MEMBER(8, ChannelKey);
    MEMBER(9, AvatarId, Optional);
    // VipBadgeId and TeamId are plain integers, so a value that was left out reads like 0.
    // AvatarId and NameColor can be empty instead.
    MEMBER(10, VipBadgeId, Optional);
    MEMBER(11, TeamId, Optional);
    MEMBER(12, TeamTag, Optional);
    MEMBER(13, LockKey, Optional);
    MEMBER(14, MessageArgs, Optional);
    MEMBER(15, MessageId, Optional);
    MEMBER(16, BadgeIds, Optional);
}

DESCRIBE(ChatChannelDataDTO) {
    MEMBER(1, ChannelKey);
    // Optional here, so a channel may come without its messages. GetPrivateChannelFullChatResponse
    // does not mark its History this way.
    MEMBER(2, History, Optional);
    MEMBER(3, FriendDto, Optional);
}

DESCRIBE(ChatUserDTO) {
    MEMBER(1, UserID);
    MEMBER(2, GymName);
    MEMBER(3, ManagerName);
    MEMBER(4, SelectedAvatarId, Optional);
}

DESCRIBE(JoinChatChannelRequest, BaseRequest) {
    MEMBER(1, Channels);
    MEMBER(2, Passwords, Optional);
}

DESCRIBE(JoinChatChannelResponse, BaseResponse) {
    // The only own member has code 4 rather than 1; renumbering it would break reading the
    // channels.
    MEMBER(4, ChatChannels);
}

DESCRIBE(PublicChatSendRequest, BaseRequest) {
    MEMBER(1, Message);
    MEMBER(2, Channel);
}

DESCRIBE(PublicChatSendResponse, BaseResponse) {}

DESCRIBE(GetPrivateChannelsRequest, BaseRequest) {}

DESCRIBE(GetPrivateChannelsResponse, BaseResponse) {
    MEMBER(1, PrivateChatChannels);
}

DESCRIBE(GetPrivateChannelFullChatRequest, BaseRequest) {
    MEMBER(1, ChannelId);
    MEMBER(2, FriendId);
}

DESCRIBE(GetPrivateChannelFullChatResponse, BaseResponse) {
    MEMBER(2, History);
}

DESCRIBE(SendPrivateChatRequest, BaseRequest) {
    MEMBER(1, Message);
    MEMBER(2, ToUserId);
}

DESCRIBE(SendPrivateChatResponse, BaseResponse) {}

DESCRIBE(DeletePrivateChatRequest, BaseRequest) {
    MEMBER(1, FriendId);
}

DESCRIBE(DeletePrivateChatResponse, BaseResponse) {}

DESCRIBE(ChatIgnoreListRequest, BaseRequest) {}

DESCRIBE(ChatIgnoreListResponse, BaseResponse) {
    // The list can be left out, so handle a missing list as well as an empty one.
    MEMBER(1, List, Optional);
}

DESCRIBE(ChatIgnoreRequest, BaseRequest) {
    MEMBER(1, UserId);
    MEMBER(2, ActionId);
}

DESCRIBE(ChatIgnoreResponse, BaseResponse) {}

DESCRIBE(GetUnreadMessageCountsRequest, BaseRequest) {
    MEMBER(1, ChannelReadDates, Optional);
}

DESCRIBE(GetUnreadMessageCountsResponse, BaseResponse) {
    MEMBER(1, ChannelMessageCounts, Optional);
}

}
