/*
 * Describes chat to the rest of the client without fixing how it is carried out. A service hands
 * out channels as shared pointers, and a channel gives its messages and sends new ones. Calls that
 * load or change something mostly take a callback, while the getters return their result directly.
 * News comes through the events.
 */
#pragma once

#include "base/core/Completion.h"
#include "client/social/ChatMessage.h"
#include "shared/messages/Friends.h"

#include <memory>

namespace tolvex {

// A talk: of everybody in a language, of a team, or of two.
class IChatChannel {
public:
    // Lets an implementation be destroyed through a pointer to this interface.
    virtual ~IChatChannel() = default;

    virtual const std::string& Id() const = 0;
    virtual std::string Name() const = 0;
    virtual bool IsPrivateChatChannel() const = 0;
    virtual bool IsTeamChannel() const = 0;
    // Of a talk of two: the other one, as far as he is known.
    virtual std::int64_t ReceiverUserId() const = 0;
    virtual Record<FriendDTO> ReceiverData() const = 0;

    // Returns a reference, so a caller that needs the list as it is now must copy it. The shared
    // pointers in the copy keep the messages alive.
    virtual const std::vector<std::shared_ptr<const ChatMessage>>& Messages() const = 0;
    virtual void SendMessage(const std::string& text, const Completion<>& onComplete) = 0;
    Event<const ChatMessage&> MessageReceived;
};

using ChatChannelPointer = std::shared_ptr<IChatChannel>;

class IChatService {
public:
    virtual ~IChatService() = default;

    Event<const std::vector<ChatChannelPointer>&> OnChannelsJoined;
    Event<> OnReceiveNewPrivateChannel;
    Event<> OnReceivePrivateOrTeamChatMessage;
    Event<> IgnoredUsersUpdated;

    // Takes no callback; OnChannelsJoined is the event that carries a list of channels.
    virtual void JoinChannels(const std::vector<std::string>& channelIds) = 0;
    virtual void LoadAllPrivateChannels(const Completion<>& onComplete) = 0;
    // Unlike LoadAllPrivateChannels, hands the channel itself to the callback, since the caller
    // knows only the other user's id.
    virtual void LoadPrivateChannelWithAllMessages(std::int64_t otherUser,
                                                   const Delegate<const ChatChannelPointer&>& onComplete) = 0;

    // Those that are loaded; null when it is not.
    virtual ChatChannelPointer GetChannel(const std::string& channelId) const = 0;
    virtual std::vector<ChatChannelPointer> GetLoadedPrivateChannels(bool newestFirst) const = 0;
    virtual ChatChannelPointer GetLoadedTeamChannel() const = 0;
    virtual bool HasUnseenPrivateMessages() const = 0;
    virtual bool HasUnseenTeamMessages() const = 0;

    virtual const std::vector<std::int64_t>& IgnoredUserIds() const = 0;
    virtual bool IsUserIgnored(std::int64_t userId) const = 0;
    virtual void AddIgnoredUser(std::int64_t userId, const Completion<>& onComplete) = 0;
    virtual void RemoveIgnoredUser(std::int64_t userId, const Completion<>& onComplete) = 0;
};

}
