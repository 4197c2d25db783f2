#pragma once

#include "base/core/Completion.h"
#include "client/link/INetworkService.h"
#include "client/social/chat/ChatMessage.h"
#include "shared/messages/Friends.h"

#include <memory>

namespace tolvex {

class LastSeenChatMessagesPrefsSaveData;

// A talk: of everybody, of a region or country, of a team, or of two.
class IChatChannel {
public:
    virtual ~IChatChannel() = default;

    virtual const std::string& Id() const = 0;
    virtual bool IsPrivateChatChannel() const = 0;
    virtual bool IsTeamChannel() const = 0;
    // Of two who have not written yet: the server does not know it.
    virtual bool IsDummyChannel() const = 0;
    // Of a talk of two: the other one, as far as he is known.
    virtual std::int64_t ReceiverUserId() const = 0;
    virtual Record<FriendDTO> ReceiverData() const = 0;

    // The newest 50, in their order.
    virtual const std::vector<ChatMessagePointer>& Messages() const = 0;
    ChatMessagePointer LastMessage() const { return Messages().empty() ? nullptr : Messages().back(); }
    // It stands among the messages once the server has told everybody. The player hears why it could not be sent.
    virtual void SendMessage(const std::string& text, const Delegate<>& sent, const Delegate<>& failed) = 0;

    Event<const ChatMessage&> MessageReceived;
    Event<> HistoryChanged; // its messages have come anew
};

using ChatChannelPointer = std::shared_ptr<IChatChannel>;

class IChatService {
public:
    virtual ~IChatService() = default;

    Event<const std::vector<ChatChannelPointer>&> OnChannelsJoined; // none when that failed
    Event<> IgnoredUsersUpdated;
    Event<> OnReceiveNewPrivateChannel;
    Event<> OnReceivePrivateMessage;
    Event<> OnReceivePrivateOrTeamChatMessage;

    // Until when the player has read each channel.
    virtual LastSeenChatMessagesPrefsSaveData& LastSeenMessages() = 0;

    struct ChannelTitle {
        std::string id;
        std::string title;
    };
    // Those that are open to the player, in the order of their tabs.
    virtual std::vector<ChannelTitle> GetChannelIdsToJoin() const = 0;
    // Nothing happens while others are being joined.
    virtual void JoinChannels(const std::vector<std::string>& channelIds) = 0;
    virtual void LoadAllPrivateChannels(const Completion<bool>& onComplete = {}) = 0;
    // Also when it could not be loaded; null when the player has changed meanwhile.
    virtual void LoadPrivateChannelWithAllMessages(std::int64_t otherUser, const std::string& channelId,
                                                   const Delegate<const ChatChannelPointer&>& onComplete) = 0;
    virtual ChatChannelPointer CreateNewPrivateChannel(const std::string& channelId, std::int64_t receiver) = 0;

    // Those that are loaded; null when it is not.
    virtual ChatChannelPointer GetChannel(const std::string& channelId) const = 0;
    // Without those with ignored users.
    virtual std::vector<ChatChannelPointer> GetLoadedPrivateChannels(bool orderedByMessageDate = false) const = 0;
    virtual std::vector<ChatChannelPointer> GetLoadedPublicChannels() const = 0;
    virtual ChatChannelPointer GetLoadedTeamChannel() const = 0;
    virtual bool HasUnseenPrivateMessages() = 0;
    virtual bool HasUnseenTeamMessages() = 0;

    // Null for somebody who has not been heard of.
    virtual std::shared_ptr<const ChatUser> GetUser(std::int64_t userId) const = 0;

    virtual const std::vector<std::int64_t>& IgnoredUserIds() const = 0;
    virtual bool IsUserIgnored(std::int64_t userId) const = 0;
    // Where nothing would change, that is a success too.
    virtual void AddIgnoredUser(std::int64_t userId, const Delegate<>& done, const FailCallback& failed = {}) = 0;
    virtual void RemoveIgnoredUser(std::int64_t userId, const Delegate<>& done, const FailCallback& failed = {}) = 0;
};

}
