/*
 * Implements the chat interface for the client as a service that can be enabled and disabled.
 * Requests to join channels, load private ones or change the ignore list enter through the public
 * methods, while the private handlers take incoming messages, new private channels and the ignore
 * list. Joins run one at a time, and the fields at the end keep track of the running one and the
 * one that waits.
 */
#pragma once

#include "client/foundation/Service.h"
#include "client/social/chat/IChatService.h"
#include "shared/protocol/WireValue.h"

namespace tolvex {

class ChatChannel;

// Holds all of the player's chat channels. It rejoins the channels after each reconnect, so that no messages are
// missing.
class ChatService : public IChatService, public IServiceBase, public IServiceScope, public Trackable {
public:
    void Initialise() override;
    void Enable() override;
    void Disable() override;

    LastSeenChatMessagesPrefsSaveData& LastSeenMessages() override;
    std::vector<ChannelTitle> GetChannelIdsToJoin() const override;
    void JoinChannels(const std::vector<std::string>& channelIds) override;
    void LoadAllPrivateChannels(const Completion<bool>& onComplete) override;
    void LoadPrivateChannelWithAllMessages(std::int64_t otherUser, const std::string& channelId,
                                           const Delegate<const ChatChannelPointer&>& onComplete) override;
    ChatChannelPointer CreateNewPrivateChannel(const std::string& channelId, std::int64_t receiver) override;

    ChatChannelPointer GetChannel(const std::string& channelId) const override;
    // The default arguments stand only in IChatService, so a call through a ChatService has to
    // pass the flag.
    std::vector<ChatChannelPointer> GetLoadedPrivateChannels(bool orderedByMessageDate) const override;
    std::vector<ChatChannelPointer> GetLoadedPublicChannels() const override;
    ChatChannelPointer GetLoadedTeamChannel() const override;
    bool HasUnseenPrivateMessages() override;
    bool HasUnseenTeamMessages() override;
    std::shared_ptr<const ChatUser> GetUser(std::int64_t userId) const override;

    const std::vector<std::int64_t>& IgnoredUserIds() const override;
    bool IsUserIgnored(std::int64_t userId) const override;
    void AddIgnoredUser(std::int64_t userId, const Delegate<>& done, const FailCallback& failed) override;
    void RemoveIgnoredUser(std::int64_t userId, const Delegate<>& done) override;

private:
    // Neither action has the value 0, so a value-initialised Ignoring is not a valid action.
    enum class Ignoring : std::uint8_t { Begins = 1, Ends = 2 };

    void CatchUp();
    void EndJoining(const std::vector<ChatChannelPointer>& joined);
    void HandleMessage(const ParameterDictionary& parameters);
    void HandleNewPrivateChannel(const ParameterDictionary& parameters);
    void LoadIgnoreList();
    void HandleIgnoreList(const ChatIgnoreListResponse& response);
    void NoticePrivateMessage();
    void NoticeTeamMessage(const std::string& channel);
    // The failure callback can be left out because RemoveIgnoredUser has none to pass on.
    void ChangeIgnored(std::int64_t userId, Ignoring action, const Delegate<>& done, const FailCallback& failed = {});

    bool enabled = false;
    bool currentlyJoining = false;
    // A single request and not a queue: if B and then C are requested while A is joining, only C
    // is kept.
    std::vector<std::string> joiningNext; // the latest request that had to wait
};

}
