/*
 * Holds the player's chat channels and keeps them current from server events. JoinChannels turns
 * the service on and loads public channels, LoadAllPrivateChannels loads the private ones, and
 * both store their records through Chats::Take. HandleMessage passes a new message to its channel
 * and then refreshes the red dots and tells listeners. The channels, users and ignore list live in
 * the session, so they end at logout, whereas the switches for being enabled and for joining
 * belong to the service. After a reconnection CatchUp loads again what was loaded before.
 */
#include "client/social/chat/ChatService.h"

#include "base/core/Process.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/link/Ask.h"
#include "client/link/CustomNetwork.h"
#include "client/link/EventsConnected.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/player/UserSocials.h"
#include "client/player/UserTeam.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/NewestMessages.h"
#include "client/screens/NotificationManager.h"
#include "client/social/chat/ChatChannel.h"
#include "client/social/chat/ChatUserHandler.h"
#include "client/social/chat/LastSeenChatMessagesPrefsSaveData.h"
#include "client/social/inbox/InboxController.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/protocol/ServerOperationMapper.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/UserHelper.h"
#include "shared/tables/NationalityGSI.h"
#include "shared/tables/RegionGSI.h"
#include "texts/Common.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr const char* globalChatChannel = "Global";

// Everything here is deleted when the player logs out.
struct Chats : Trackable {
    std::vector<std::shared_ptr<ChatChannel>> channels;
    ChatUserHandler users;
    std::vector<std::int64_t> ignored;
    std::optional<LastSeenChatMessagesPrefsSaveData> lastSeen;
    // Set once the private channels have been loaded. From then on unseen messages are looked up
    // channel by channel, and CatchUp reloads these channels.
    bool hasPrivateMessagesLoadedFullData = false;
    // The team channel that last reported a message; empty if none has.
    std::string teamChannelWithNews;
    // Matters only until the private channels are loaded, since there is nothing to compare before
    // that.
    bool hasNewPrivateMessageEvent = false;

    std::shared_ptr<ChatChannel> Find(const std::string& id) const {
        const auto found = std::ranges::find(channels, id, [](const auto& channel) { return channel->Id(); });
        return found == channels.end() ? nullptr : *found;
    }
    // Updates the held channel if there is one, so that everyone who has a pointer to it sees the
    // new data. The kind given to a new channel is provisional, because Update sets it from
    // isPrivate.
    std::shared_ptr<ChatChannel> Take(const ChatChannelDataDTO& record, bool isPrivate) {
        auto channel = Find(record.ChannelKey);
        if (!channel) {
            channel = std::make_shared<ChatChannel>(record.ChannelKey, ChatChannel::Kind::Public);
            channels.push_back(channel);
        }
        channel->Update(record, isPrivate, users);
        return channel;
    }
};

// Callbacks call this again instead of keeping the reference, because the object ends with the
// session.
Chats& Held() {
    return Session::Get<Chats>();
}

// Returns the matching channels in the order in which they are held.
template<class Fits>
std::vector<ChatChannelPointer> Those(Fits fits) {
    std::vector<ChatChannelPointer> found;
    std::ranges::copy_if(Held().channels, std::back_inserter(found), fits);
    return found;
}

// A channel without messages gets a default date, so that it can still be sorted.
DateTime NewestOf(const ChatChannelPointer& channel) {
    const auto newest = channel->LastMessage();
    return newest ? newest->MessageTime.DateTime : DateTime();
}

}

OFFER_SERVICE(IChatService, ChatService);

// The hook may be called while no chat service exists, and then nobody counts as ignored.
FILL_HOOK(IgnoredUserIds, [] {
    const auto* const chat = Service::TryGet<IChatService>();
    return chat ? chat->IgnoredUserIds() : std::vector<std::int64_t>();
});
FILL_HOOK(RememberTeamChannel, [](const std::string& channel) {
    if (auto* const chat = Service::TryGet<IChatService>()) chat->LastSeenMessages().UpdateTeamChannelID(channel);
});

// These subscriptions stay for good, whether chat is enabled or not, so both handlers check that
// themselves.
void ChatService::Initialise() {
    OnEventsConnected() += {this, &ChatService::CatchUp};
    // The player may ignore somebody on another device.
    CustomNetwork::SubscribeEvent(CustomEventCode::PropertiesChanged, {this, [this](const ParameterDictionary&) {
                                                                           if (enabled && UserController::HasUserData())
                                                                               LoadIgnoreList();
                                                                       }});
}

void ChatService::Enable() {
    // A second call does nothing; otherwise the handlers would be subscribed twice.
    if (std::exchange(enabled, true)) return;
    CustomNetwork::SubscribeEvent(CustomEventCode::ChatMessage, {this, &ChatService::HandleMessage});
    CustomNetwork::SubscribeEvent(CustomEventCode::NewPrivateChannel, {this, &ChatService::HandleNewPrivateChannel});
    CatchUp();
}

// Stops the message events but keeps the channels that are loaded, so that Enable can bring them
// up to date through CatchUp.
void ChatService::Disable() {
    if (!std::exchange(enabled, false)) return;
    CustomNetwork::UnsubscribeEvent(CustomEventCode::ChatMessage, {this, &ChatService::HandleMessage});
    CustomNetwork::UnsubscribeEvent(CustomEventCode::NewPrivateChannel, {this, &ChatService::HandleNewPrivateChannel});
}

// Loads what has changed while the client was offline.
void ChatService::CatchUp() {
    if (!enabled || !UserController::HasUserData()) return;
    LoadIgnoreList();
    std::vector<std::string> ids;
    for (const auto& channel : GetLoadedPublicChannels())
        ids.push_back(channel->Id());
    // Joining again returns each channel's recent history, which fills the gap. With no public
    // channels the list is empty and no request is made.
    JoinChannels(ids);
    // Private channels that were never loaded are left alone.
    if (Held().hasPrivateMessagesLoadedFullData) LoadAllPrivateChannels({});
}

LastSeenChatMessagesPrefsSaveData& ChatService::LastSeenMessages() {
    auto& lastSeen = Held().lastSeen;
    // Loaded on first use, and once per session because it is kept in Chats.
    if (!lastSeen) lastSeen = LastSeenChatMessagesPrefsSaveData::Load();
    return *lastSeen;
}

// Channels

std::vector<IChatService::ChannelTitle> ChatService::GetChannelIdsToJoin() const {
    std::vector<ChannelTitle> channels{{globalChatChannel, Game_Common::region_global}};
    // Skips an id that is already in the list, so a country and a region with the same English
    // name give one channel.
    const auto add = [&](const std::string& id, const std::string& title) {
        if (!std::ranges::count(channels, id, &ChannelTitle::id)) channels.push_back({id, title});
    };
    // Without a row for the nationality, both the country's and the region's channel are left out.
    const auto country =
        Storage::GetGrid<NationalityGSI>()->Get(static_cast<std::uint8_t>(UserController::User()->NationalityID));
    const auto region = country ? Storage::GetGrid<RegionGSI>()->Get(country->RegionId) : nullptr;
    // The English name serves as the id and the other name as the title.
    if (region) add(region->NameEN(), region->Name());
    if (country) add(country->NameEN(), country->Name());
    const UserTeam& team = UserController::UserTeam();
    // The id is empty until the team is loaded.
    if (team.IsOnTeam() && !team.ChatChannelID().empty())
        add(team.ChatChannelID(), team.UserTeamData()->WrappedDTO()->Name);
    if (UserController::UserUnlocks().IsUnlocked(Unlocks::Teams))
        add(ConfigHelper::GetString(ConfigTypes::Recruitment_chat_channel), Game_Common::Recruitment);
    return channels;
}

// Lets one request run at a time. While it runs, the latest list waits in joiningNext and replaces
// an earlier one: with A under way, B and then C, the next request is for C.
void ChatService::JoinChannels(const std::vector<std::string>& channelIds) {
    if (channelIds.empty()) return;
    // Enabling may itself rejoin channels through CatchUp, and then this list waits behind that
    // request. The recursion ends there, because Enable returns at once the second time.
    Enable();
    if (std::exchange(currentlyJoining, true)) {
        joiningNext = channelIds;
        return;
    }
    JoinChatChannelRequest request;
    request.Channels = channelIds;
    const auto answered = [this](const JoinChatChannelResponse& response) {
        std::vector<ChatChannelPointer> joined;
        for (const auto& record : response.ChatChannels)
            joined.push_back(Held().Take(*record, false));
        EndJoining(joined);
    };
    Ask(Operations::JoinChatChannelOp, request,
        {.answered = {this, answered}, .failed = {this, [this](std::int16_t) { EndJoining({}); }}});
}

// Runs after success and failure alike, or the flag would block later joins. The flag is cleared
// first, so that the waiting list is sent instead of being put back, and exchange empties that
// list before it is used. Without a waiting list JoinChannels returns at once.
void ChatService::EndJoining(const std::vector<ChatChannelPointer>& joined) {
    currentlyJoining = false;
    JoinChannels(std::exchange(joiningNext, {}));
    OnChannelsJoined.RaiseEach(joined);
}

void ChatService::LoadAllPrivateChannels(const Completion<bool>& onComplete) {
    const auto answered = [onComplete](const GetPrivateChannelsResponse& response) {
        // Set before the refresh is requested, so that the red dot is judged by the loaded
        // channels. After a failure the flag keeps its value.
        Held().hasPrivateMessagesLoadedFullData = true;
        for (const auto& record : response.PrivateChatChannels)
            Held().Take(*record, true);
        NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::NewPrivateMessages);
        onComplete(true);
    };
    Ask(Operations::GetPrivateChannelsRequestOp, {},
        {.answered = {this, answered}, .failed = {this, [onComplete](std::int16_t) { onComplete(false); }}});
}

void ChatService::LoadPrivateChannelWithAllMessages(std::int64_t otherUser, const std::string& channelId,
                                                    const Delegate<const ChatChannelPointer&>& onComplete) {
    const auto answered = [this, channelId, onComplete](const GetPrivateChannelFullChatResponse& response) {
        // Looked up when the answer arrives, because the channel may have been replaced in the
        // meantime by CreateNewPrivateChannel.
        if (const auto channel = Held().Find(channelId)) channel->ReplaceChatMessages(response.History, Held().users);
        onComplete(GetChannel(channelId));
    };
    // The caller gets an answer after a failure too: the channel as it is held, or null if there
    // is none.
    const auto failed = [this, channelId, onComplete](std::int16_t) { onComplete(GetChannel(channelId)); };
    Ask(Operations::GetPrivateChannelFullChatOp, {.ChannelId = channelId, .FriendId = otherUser},
        {.answered = {this, answered}, .failed = {this, failed}});
}

// Makes a local channel for a conversation that the server hasn't reported. It replaces one with
// the same id, so that Find has a single match, and it stays a dummy until a message arrives in it
// or the server's data updates it.
ChatChannelPointer ChatService::CreateNewPrivateChannel(const std::string& channelId, std::int64_t receiver) {
    std::erase_if(Held().channels, [&](const auto& channel) { return channel->Id() == channelId; });
    return Held().channels.emplace_back(std::make_shared<ChatChannel>(channelId, ChatChannel::Kind::Dummy, receiver));
}

ChatChannelPointer ChatService::GetChannel(const std::string& channelId) const {
    return Held().Find(channelId);
}

// Leaves out dummies, channels whose receiver is unknown (id 0) and those with ignored users.
// HasUnseenPrivateMessages uses this list, so ignored users light no dot once the channels are
// loaded.
std::vector<ChatChannelPointer> ChatService::GetLoadedPrivateChannels(bool orderedByMessageDate) const {
    auto channels = Those([this](const auto& channel) {
        return channel->IsPrivateChatChannel() && !channel->IsDummyChannel() && channel->ReceiverUserId() != 0 &&
               !IsUserIgnored(channel->ReceiverUserId());
    });
    // Newest message first; channels with equal dates keep their order.
    if (orderedByMessageDate) std::ranges::stable_sort(channels, std::greater(), NewestOf);
    return channels;
}

std::vector<ChatChannelPointer> ChatService::GetLoadedPublicChannels() const {
    return Those([](const auto& channel) { return !channel->IsPrivateChatChannel(); });
}

ChatChannelPointer ChatService::GetLoadedTeamChannel() const {
    const auto found = Those([](const auto& channel) { return channel->IsTeamChannel(); });
    return found.empty() ? nullptr : found.front();
}

// New messages

void ChatService::HandleMessage(const ParameterDictionary& parameters) {
    const auto record = ServerOperationMapper::Get<ChatMessageDTO>(parameters);
    const auto channel = Held().Find(record.ChannelKey);
    // A channel that isn't held can't store the message, but the notices below still go out.
    if (channel) channel->RecieveMessage(record, Held().users);
    UserSocials& socials = UserController::UserSocials();
    // The relations are read only if they are loaded; otherwise an empty list takes their place.
    for (const auto& relation :
         socials.IsFriendsRelationsLoaded() ? socials.FriendsRelations() : UserSocials::Relations())
        if (relation->UserId == record.UserId && relation->Info)
            relation->Info->LastSeen = std::max(relation->Info->LastSeen, record.Created);
    // Judged by the channel's name, because the channel itself may not be held yet.
    if (UserHelper::IsPrivateChannelByName(record.ChannelKey)) {
        // The other user's data is missing when the player wrote first.
        if (!channel || !channel->ReceiverData())
            LoadAllPrivateChannels(Completion<bool>({this, [this](bool) { NoticePrivateMessage(); }}, false));
        // Sent at once even when a load has been started above. The notice after the load lets
        // listeners find the channel, and it comes after a failed load too.
        NoticePrivateMessage();
    } else if (UserHelper::IsTeamChannelByName(record.ChannelKey))
        NoticeTeamMessage(record.ChannelKey);
}

void ChatService::HandleNewPrivateChannel(const ParameterDictionary& parameters) {
    Held().hasNewPrivateMessageEvent = true;
    // Stored before the events are raised, so that listeners can already find the channel.
    Held().Take(ServerOperationMapper::Get<ChatChannelDataDTO>(parameters), true);
    OnReceiveNewPrivateChannel();
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::NewPrivateMessages);
    OnReceivePrivateOrTeamChatMessage();
}

void ChatService::NoticePrivateMessage() {
    Held().hasNewPrivateMessageEvent = true;
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::NewPrivateMessages);
    OnReceivePrivateMessage();
    OnReceivePrivateOrTeamChatMessage();
}

void ChatService::NoticeTeamMessage(const std::string& channel) {
    // The id is remembered, because the player's own team may not be loaded yet to compare it
    // with.
    Held().teamChannelWithNews = channel;
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::NewTeamMessages);
    OnReceivePrivateOrTeamChatMessage();
}

// Before the private channels are loaded, an event in this session or the newest date reported by
// the server decides. Afterwards the channels themselves do, and the event flag no longer counts.
bool ChatService::HasUnseenPrivateMessages() {
    if (!Held().hasPrivateMessagesLoadedFullData)
        return Held().hasNewPrivateMessageEvent || LastSeenMessages().HaveUnseenMessage(NewestPrivateMessages());
    return std::ranges::any_of(GetLoadedPrivateChannels(false),
                               [&](const auto& channel) { return LastSeenMessages().HaveUnseenMessage(*channel); });
}

// Until the player has opened this team's channel, the server reports new messages there.
bool ChatService::HasUnseenTeamMessages() {
    // Once the team's channel is loaded, it alone decides.
    if (const auto team = GetLoadedTeamChannel()) return LastSeenMessages().HaveUnseenMessage(*team);
    const std::string& withNews = Held().teamChannelWithNews;
    const std::string own = UserController::UserTeam().ChatChannelID(); // empty until the team is loaded
    // News counts if it is from the player's own channel or if that channel isn't known yet. After
    // a change from team A to team B, news from A is disregarded, and the server's date decides.
    return (!withNews.empty() && (own.empty() || own == withNews)) ||
           LastSeenMessages().HaveUnseenTeamsMessage(
               CustomDate::ToDateTime(NotificationManager::GetNumberOfUnseenEvents(RedDotType::TeamsChannels)));
}

// Users

std::shared_ptr<const ChatUser> ChatService::GetUser(std::int64_t userId) const {
    return Held().users.GetUser(userId);
}

// The failure is silent, and the list that is held stays in force.
void ChatService::LoadIgnoreList() {
    Ask(Operations::ChatIgnoreListOp, {},
        {.answered = {this, &ChatService::HandleIgnoreList}, .failure = Failure::IsSilent});
}

void ChatService::HandleIgnoreList(const ChatIgnoreListResponse& response) {
    // The old list is kept for the comparison below, which also takes the order into account.
    const auto before = std::exchange(Held().ignored, {});
    for (const auto& user : response.List) {
        Held().ignored.push_back(user->UserID);
        // Stores the names as well, so that GetUser can describe people who have written nothing
        // in the loaded channels.
        Held().users.AddOrUpdateUser({.UserId = user->UserID,
                                      .Name = user->ManagerName,
                                      .GymName = user->GymName,
                                      .SelectedAvatarId = user->SelectedAvatarId});
    }
    if (Held().ignored != before) InboxController::Instance().Reload(); // without letters from ignored users
    // Raised even if the ids are the same, because names or avatars may have changed.
    IgnoredUsersUpdated();
}

const std::vector<std::int64_t>& ChatService::IgnoredUserIds() const {
    return Held().ignored;
}

bool ChatService::IsUserIgnored(std::int64_t userId) const {
    return std::ranges::count(Held().ignored, userId) != 0;
}

void ChatService::AddIgnoredUser(std::int64_t userId, const Delegate<>& done, const FailCallback& failed) {
    ChangeIgnored(userId, Ignoring::Begins, done, failed);
}

void ChatService::RemoveIgnoredUser(std::int64_t userId, const Delegate<>& done) {
    ChangeIgnored(userId, Ignoring::Ends, done);
}

// Asks the server to start or stop ignoring a user, and changes the local list only after its
// answer.
void ChatService::ChangeIgnored(std::int64_t userId, Ignoring action, const Delegate<>& done,
                                const FailCallback& failed) {
    // True when the wish is already fulfilled, for example when ignoring begins for a user who is
    // on the list: then done is called without a request.
    if (IsUserIgnored(userId) == (action == Ignoring::Begins)) return done();
    const auto answered = [this, userId, action, done](const ChatIgnoreResponse&) {
        // Removing first keeps the user from being listed twice; when ignoring ends, it is the
        // whole change.
        std::erase(Held().ignored, userId); // the list may have arrived first
        if (action == Ignoring::Begins) Held().ignored.push_back(userId);
        if (!GetUser(userId)) LoadIgnoreList(); // the list contains the user's data
        InboxController::Instance().Reload();   // without letters from ignored users
        IgnoredUsersUpdated();
        // Called last, so that the caller finds the list already changed.
        done();
    };
    Ask(Operations::ChatIgnoreOp, {.UserId = userId, .ActionId = static_cast<std::uint8_t>(action)},
        {.answered = {this, answered}, .failed = failed});
}

}
