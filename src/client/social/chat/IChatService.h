#pragma once

#include "base/core/Completion.h"
#include "client/link/INetworkService.h"
#include "client/social/chat/ChatMessage.h"
#include "shared/messages/Friends.h"

#include <memory>

namespace tolvex {

class LastSeenChatMessagesPrefsSaveData;

// A chat channel: for everybody, for a region or country, for a team, or for two users.
class IChatChannel {
public:
    virtual ~IChatChannel() = default;

    virtual const std::string& Id() const = 0;
    virtual bool IsPrivateChatChannel() const = 0;
    virtual bool IsTeamChannel() const = 0;
    // A private channel without messages: the server doesn't know it yet.
    virtual bool IsDummyChannel() const = 0;
    // For private channels: the other user, as far as they are known.
    virtual std::int64_t ReceiverUserId() const = 0;
    virtual Record<FriendDTO> ReceiverData() const = 0;

    // The newest 50, the oldest first.
    virtual const std::vector<ChatMessagePointer>& Messages() const = 0;
    ChatMessagePointer LastMessage() const { return Messages().empty() ? nullptr : Messages().back(); }
    // The message appears in the channel once the server has sent it to everybody. On failure the player sees the
    // reason.
    virtual void SendMessage(const std::string& text, const Delegate<>& sent, const Delegate<>& failed) = 0;

    Event<const ChatMessage&> MessageReceived;
    Event<> HistoryChanged; // the messages were reloaded
};

using ChatChannelPointer = std::shared_ptr<IChatChannel>;

class IChatService {
public:
    virtual ~IChatService() = default;

    Event<const std::vector<ChatChannelPointer>&> OnChannelsJoined; // empty on failure
    Event<> IgnoredUsersUpdated;
    Event<> OnReceiveNewPrivateChannel;
    Event<> OnReceivePrivateMessage;
    Event<> OnReceivePrivateOrTeamChatMessage;

    // When the player last read each channel.
    virtual LastSeenChatMessagesPrefsSaveData& LastSeenMessages() = 0;

    struct ChannelTitle {
        std::string id;
        std::string title;
    };
    // The channels that the player can join, in the order of their tabs.
    virtual std::vector<ChannelTitle> GetChannelIdsToJoin() const = 0;
    // One request after the other; while one is running, only the latest waits.
    virtual void JoinChannels(const std::vector<std::string>& channelIds) = 0;
    virtual void LoadAllPrivateChannels(const Completion<bool>& onComplete = {}) = 0;
    // Also calls back when the request fails; with null when another player has logged in meanwhile.
    virtual void LoadPrivateChannelWithAllMessages(std::int64_t otherUser, const std::string& channelId,
                                                   const Delegate<const ChatChannelPointer&>& onComplete) = 0;
    virtual ChatChannelPointer CreateNewPrivateChannel(const std::string& channelId, std::int64_t receiver) = 0;

    // Searches the loaded channels; null when it isn't loaded.
    virtual ChatChannelPointer GetChannel(const std::string& channelId) const = 0;
    // Without channels of ignored users.
    virtual std::vector<ChatChannelPointer> GetLoadedPrivateChannels(bool orderedByMessageDate = false) const = 0;
    virtual std::vector<ChatChannelPointer> GetLoadedPublicChannels() const = 0;
    virtual ChatChannelPointer GetLoadedTeamChannel() const = 0;
    virtual bool HasUnseenPrivateMessages() = 0;
    virtual bool HasUnseenTeamMessages() = 0;

    // Null for an unknown user.
    virtual std::shared_ptr<const ChatUser> GetUser(std::int64_t userId) const = 0;

    virtual const std::vector<std::int64_t>& IgnoredUserIds() const = 0;
    virtual bool IsUserIgnored(std::int64_t userId) const = 0;
    // Succeeds even if nothing changes.
    virtual void AddIgnoredUser(std::int64_t userId, const Delegate<>& done, const FailCallback& failed = {}) = 0;
    virtual void RemoveIgnoredUser(std::int64_t userId, const Delegate<>& done) = 0;
};

}
