/*
 * Stores chat messages, pushes them to clients and answers the chat requests. Sending runs through
 * Checked, which validates text and limits the rate, and then Chat::Post for public channels or
 * Chat::Write for private talks; both add a row to the messages table before they push it. Public
 * rows have OtherId 0, and private rows name the recipient there. Listeners of non-team channels
 * live in process memory and are filled by Join, while team channels take theirs from the team.
 * Whether a private message is heard is settled when it is written, and the reading queries rely
 * on that flag.
 */
#include "server/social/Chat.h"

#include "base/core/Process.h"
#include "base/core/Seconds.h"
#include "base/core/Text.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/player/Deeds.h"
#include "server/player/Relations.h"
#include "server/player/Teams.h"
#include "server/social/Friends.h"
#include "server/social/Managers.h"
#include "server/social/Voices.h"
#include "server/tables/Manager.h"
#include "server/tables/Message.h"
#include "shared/data/Storage.h"
#include "shared/messages/Chat.h"
#include "shared/messages/FeedEvents.h"
#include "shared/messages/Operations.h"
#include "shared/messages/RedDots.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/UserHelper.h"
#include "shared/tables/NationalityGSI.h"
#include "shared/tables/RegionGSI.h"

#include <algorithm>
#include <unordered_map>
#include <unordered_set>

namespace tolvex::server {

namespace {

constexpr int privateHistory = 50; // messages of each private chat in the list of all chats
// The limit for one private talk that is opened on its own; the list of all talks uses the smaller
// limit above.
constexpr int fullHistory = 1000;
// Counts public and private messages together, since both are rows of the same table.
constexpr int mostInAMinute = 10;

// The number of messages that a public channel keeps.
int PublicHistory() {
    // Join reads this many rows and Post deletes what is beyond them, so both must use the same
    // number.
    return ConfigHelper::GetInt(ConfigTypes::regional_chat_messages_count);
}

// The listeners of each channel. A client joins again whenever it connects.
struct Rooms {
    // Join only inserts, and a repeated join leaves one entry. An id can therefore belong to a
    // player who has gone offline, which is why ChannelsInUse checks who is online.
    std::unordered_map<std::string, std::unordered_set<std::int64_t>> listeners;
};

// Team channels bypass Rooms, so members get messages without joining. For other channels a copy
// of the room is returned, and a channel that nobody has joined gives an empty list.
std::vector<std::int64_t> ListenersOf(Transaction& tx, const std::string& channel) {
    // The team's id is what follows the first underscore: "team_42" gives 42. This must match the
    // format in Chat::TeamChannel, because std::stoll throws if no number is there.
    if (UserHelper::IsTeamChannelByName(channel))
        return Teams::PlayersOf(tx, std::stoll(channel.substr(channel.find('_') + 1)));
    std::vector<std::int64_t> found;
    const auto& rooms = Process::Get<Rooms>().listeners;
    const auto room = rooms.find(channel);
    if (room != rooms.end()) found.assign(room->second.begin(), room->second.end());
    return found;
}

// The channel of a region or country has its English name.
bool MayHear(const Manager& who, const std::string& channel) {
    if (channel == Chat::Everybody || channel == Chat::RecruitmentChannel()) return true;
    // Team id 0 means no team, so without the first test such a manager would be let into
    // "team_0".
    if (who.TeamId != 0 && channel == Chat::TeamChannel(who.TeamId)) return true;
    const auto country = Storage::GetGrid<NationalityGSI>()->Get(who.NationalityId);
    if (!country) return false;
    const auto region = Storage::GetGrid<RegionGSI>()->Get(country->RegionId);
    // A missing region still leaves the country's own channel open.
    return channel == country->LocKey || (region && channel == region->LocKey);
}

// The text depends on the reader, so a message that goes to several players is built again for
// each of them.
Record<ChatMessageDTO> Show(Transaction& tx, const Message& message, std::int64_t reader) {
    Record<ChatMessageDTO> shown(std::make_shared<ChatMessageDTO>());
    shown->Created = message.Created;
    const std::string text = Voices::ReadBy(tx, reader, message.Text);
    shown->MessageBytes.assign(text.begin(), text.end());
    shown->UserId = message.UserId;
    shown->ChannelKey = message.Channel;
    shown->MessageId = std::to_string(message.Id);
    if (!message.Args.empty()) shown->MessageArgs = message.Args;
    // An author who no longer exists leaves the name, avatar and badge unset, but the message is
    // still shown.
    if (const Manager* author = tx.Read<Manager>(message.UserId)) {
        shown->ManagerName = author->ManagerName;
        shown->GymName = author->GymName;
        shown->AvatarId = author->AvatarId;
        shown->VipBadgeId = Managers::VipBadge(tx, *author);
        // Made-up managers are excluded before the administrator lookup, so they don't get the
        // developer mark.
        if (!author->IsMadeUp && tx.Server().IsAdministrator(author->Id))
            shown->AuthorizationLevel = UserAuthorizationLevel::Developer;
        Teams::Show(tx, author->TeamId, *shown);
    }
    return shown;
}

// Rows are sorted from new to old.
RecordList<ChatMessageDTO> ShowAll(Transaction& tx, const std::vector<const Message*>& messages, std::int64_t reader) {
    RecordList<ChatMessageDTO> history;
    history.Emplace();
    // The queries sort from new to old so that LIMIT keeps the latest rows. Walking backwards
    // restores reading order: rows 9, 8, 7 go out as 7, 8, 9.
    for (auto message = messages.rbegin(); message != messages.rend(); ++message)
        history.push_back(Show(tx, **message, reader));
    return history;
}

// Readers see their own messages even if the other side ignored them, but not the unheard ones
// sent to them. Rows come newest first. The channel id must be the same whichever manager is named
// first, because Write stores it as sender and recipient and looks here with the two swapped.
std::vector<const Message*> Talk(Transaction& tx, std::int64_t reader, std::int64_t other, int most) {
    return tx.ReadAll<Message>("WHERE Channel = ? AND (UserId = ? OR NOT IsUnheard) ORDER BY Id DESC LIMIT ?",
                               UserHelper::GenerateUserChannelId(reader, other), reader, most);
}

// All managers with whom this one has exchanged messages.
std::vector<std::int64_t> PartnersOf(Transaction& tx, std::int64_t manager) {
    // UNION drops duplicates, so a partner who both wrote and was written to appears once. The
    // first half takes recipients, including those who ignored this manager; the second takes
    // senders but leaves out unheard messages. An ignored sender thus keeps the talk in their list
    // while the recipient doesn't see it. OtherId 0 marks public messages, which have no partner.
    std::vector<std::int64_t> partners;
    for (auto rows = tx.GetDatabase().Query(
             "SELECT OtherId FROM messages WHERE UserId = ?1 AND OtherId <> 0"
             " UNION SELECT UserId FROM messages WHERE OtherId = ?1 AND OtherId <> 0 AND NOT IsUnheard",
             manager);
         rows.Next();)
        partners.push_back(rows.Number(0));
    return partners;
}

// Returns the trimmed text, or throws a Refusal with the operation's code if it isn't allowed.
std::string Checked(Player& player, const std::string& text, CustomErrorCode failed) {
    // A character takes at most four bytes in UTF-8, so anything above 4 * 300 = 1200 bytes is too
    // long and is refused before the text is processed further.
    if (text.size() > 4 * Chat::LongestMessage || !Text::IsValid(text)) throw Refusal(failed);
    std::string said(Text::Trim(Text::OnOneLine(text)));
    // Measured after trimming, so text of nothing but spaces is refused and spaces at the ends
    // don't count. Exactly 300 characters pass.
    if (said.empty() || Text::Length(said) > Chat::LongestMessage) throw Refusal(failed);
    auto row = player.Tx.GetDatabase().Query("SELECT COUNT(*) FROM messages WHERE UserId = ? AND Created > ?",
                                             player.Id(), player.Tx.Now() - minute);
    // The new message isn't stored yet: with 9 rows in the last minute it passes as the tenth, and
    // with 10 it is refused. This has its own code, so the client can tell it from bad text.
    if (row.Next() && row.Number(0) >= mostInAMinute) throw Refusal(CustomErrorCode::UserIsChatMuted);
    return said;
}

// Announcements go to everyone as a feed event and are not stored, so they don't appear in any
// history or count towards the limit in Checked. They are still refused if the administrator has
// already reached that limit.
void Announce(Player& player, const std::string& text) {
    if (!player.Server().IsAdministrator(player.Id())) throw Refusal(CustomErrorCode::PublicChatSendFailed);
    ServerMessageFeedEventDTO event;
    event.Created = player.Tx.Now();
    event.Duration = 10;
    event.GlobalMessage = Checked(player, text, CustomErrorCode::PublicChatSendFailed);
    player.Tx.PushToAll(CustomEventCode::FeedEvent, event);
}

void SendPublic(Player& player, const PublicChatSendRequest& request, PublicChatSendResponse&) {
    // Must come before MayHear, which doesn't know this channel. Returning here also skips the
    // quest report and the call to Voices.
    if (request.Channel == UserHelper::AnnouncementsChannel) return Announce(player, request.Message);
    // Everybody may listen to the recruitment channel, so MayHear accepts it and it has to be
    // ruled out here for writing.
    const bool isOpen = request.Channel != Chat::RecruitmentChannel() && MayHear(player.Profile(), request.Channel);
    if (!isOpen) throw Refusal(CustomErrorCode::PublicChatSendFailed);
    // Checked throws before Post is entered, so refused text leaves no row and no push.
    Chat::Post(player.Tx, player.Id(), request.Channel,
               Checked(player, request.Message, CustomErrorCode::PublicChatSendFailed));
    Deeds::Report(player, QuestAction::WriteChatMessage);
    Voices::HandleChannelMessage(player.Tx, player.Id(), request.Channel);
}

void SendPrivate(Player& player, const SendPrivateChatRequest& request, SendPrivateChatResponse&) {
    const Manager* other = player.Tx.Read<Manager>(request.ToUserId);
    // A manager whose Gym is 0 is treated like one who doesn't exist.
    if (!other || other->Gym == 0) throw Refusal(CustomErrorCode::InvalidChannelKey);
    if (other->Id == player.Id()) throw Refusal(CustomErrorCode::SendPrivateChatFailed);
    // Succeeds even if the recipient ignores the sender, so the answer doesn't give that away.
    Chat::Write(player.Tx, player.Id(), other->Id,
                Checked(player, request.Message, CustomErrorCode::SendPrivateChatFailed));
    Deeds::Report(player, QuestAction::WriteChatMessage);
    Voices::HandlePrivateMessage(player.Tx, player.Id(), other->Id);
}

// Skips channels that the player may not join; refuses if none is left.
void Join(Player& player, const JoinChatChannelRequest& request, JoinChatChannelResponse& response) {
    Transaction& tx = player.Tx;
    response.ChatChannels.Emplace();
    for (const std::string& channel : FewOf(request.Channels)) {
        if (!MayHear(player.Profile(), channel)) continue;
        Process::Get<Rooms>().listeners[channel].insert(player.Id());
        // Comes before the history is read, so that messages added here can be part of it.
        Voices::AddMessages(tx, channel);
        Record<ChatChannelDataDTO> joined(std::make_shared<ChatChannelDataDTO>());
        joined->ChannelKey = channel;
        joined->History =
            ShowAll(tx, tx.ReadAll<Message>("WHERE Channel = ? ORDER BY Id DESC LIMIT ?", channel, PublicHistory()),
                    player.Id());
        response.ChatChannels.push_back(joined);
    }
    // An empty request gets an empty answer. The refusal needs at least one requested channel and
    // none that could be joined; if one of three is allowed, the other two are dropped silently.
    if (response.ChatChannels.empty() && !request.Channels.empty())
        throw Refusal(CustomErrorCode::JoinChatChannelFailed);
}

// Describes a talk from the reader's side: FriendDto is the other manager, whether or not the two
// are friends.
Record<ChatChannelDataDTO> ShowTalk(Transaction& tx, std::int64_t reader, const Manager& other,
                                    RecordList<ChatMessageDTO> history) {
    Record<ChatChannelDataDTO> talk(std::make_shared<ChatChannelDataDTO>());
    talk->ChannelKey = UserHelper::GenerateUserChannelId(reader, other.Id);
    talk->History = std::move(history);
    talk->FriendDto = Friends::Show(tx, other);
    return talk;
}

void ListPrivate(Player& player, const GetPrivateChannelsRequest&, GetPrivateChannelsResponse& response) {
    response.PrivateChatChannels.Emplace();
    // Partners whose manager row is gone are left out, though their messages may still be stored.
    for (const std::int64_t id : PartnersOf(player.Tx, player.Id()))
        if (const Manager* other = player.Tx.Read<Manager>(id))
            response.PrivateChatChannels.push_back(
                ShowTalk(player.Tx, player.Id(), *other,
                         ShowAll(player.Tx, Talk(player.Tx, player.Id(), id, privateHistory), player.Id())));
}

void GetTalk(Player& player, const GetPrivateChannelFullChatRequest& request,
             GetPrivateChannelFullChatResponse& response) {
    // FriendId doesn't have to be a friend. Without an earlier talk the history is empty.
    response.History = ShowAll(player.Tx, Talk(player.Tx, player.Id(), request.FriendId, fullHistory), player.Id());
}

void Ignore(Player& player, const ChatIgnoreRequest& request, ChatIgnoreResponse&) {
    constexpr std::uint8_t begin = 1;
    player.Tx.Push(player.Id(), CustomEventCode::PropertiesChanged, ChatIgnoreResponse()); // to all devices
    const auto* held = player.Tx.ReadFirst<Ignored>("WHERE UserId = ? AND OtherId = ?", player.Id(), request.UserId);
    // Each value other than 1 stops ignoring.
    if (request.ActionId != begin) {
        if (!held) return;
        // The row is removed before the request is delivered. A friend request sent in the
        // meantime exists only on the sender's side, and DeliverRequest now adds it to this
        // player's. Messages written meanwhile stay unheard, because their flag doesn't change.
        player.Tx.Remove<Ignored>(held->Id);
        return Friends::DeliverRequest(player.Tx, player.Id(), request.UserId);
    }
    // Checked only when ignoring begins, so a player can still stop ignoring a manager who no
    // longer exists.
    if (request.UserId == player.Id() || !player.Tx.Read<Manager>(request.UserId))
        throw Refusal(CustomErrorCode::ChatIgnoreFailed);
    // Asking twice keeps a single row.
    if (!held) player.Tx.Add(Ignored{.UserId = player.Id(), .OtherId = request.UserId});
}

void ListIgnored(Player& player, const ChatIgnoreListRequest&, ChatIgnoreListResponse& response) {
    response.List.Emplace();
    for (const Ignored* ignored : player.Tx.ReadAll<Ignored>("WHERE UserId = ?", player.Id())) {
        const Manager* other = player.Tx.Read<Manager>(ignored->OtherId);
        if (!other) continue;
        response.List.push_back(std::make_shared<ChatUserDTO>(ChatUserDTO{.UserID = other->Id,
                                                                          .GymName = other->GymName,
                                                                          .ManagerName = other->ManagerName,
                                                                          .SelectedAvatarId = other->AvatarId}));
    }
}

// Counts the messages of others since the player last looked.
void CountUnread(Player& player, const GetUnreadMessageCountsRequest& request,
                 GetUnreadMessageCountsResponse& response) {
    response.ChannelMessageCounts.Emplace();
    for (const auto& [channel, read] : FewOf(request.ChannelReadDates)) {
        // Private channels need no MayHear, because the query below counts only messages addressed
        // to this player. Naming a talk between two others gives 0. A public channel that the
        // player may not hear gets no entry at all.
        if (!UserHelper::IsPrivateChannelByName(channel)) {
            if (!MayHear(player.Profile(), channel)) continue;
            Voices::AddMessages(player.Tx, channel);
            player.Tx.Write(); // so that they count
        }
        // OtherId is 0 for public messages and the player's id for private ones, so one query
        // serves both kinds. Unheard messages and authors whom the player ignores now are left
        // out.
        auto row = player.Tx.GetDatabase().Query("SELECT COUNT(*) FROM messages WHERE Channel = ?1 AND UserId <> ?2"
                                                 " AND Created > ?3 AND NOT IsUnheard AND OtherId IN (0, ?2)"
                                                 " AND UserId NOT IN (SELECT OtherId FROM ignored WHERE UserId = ?2)",
                                                 channel, player.Id(), read);
        response.ChannelMessageCounts[channel] = row.Next() ? static_cast<std::int32_t>(row.Number(0)) : 0;
    }
}

}

std::string Chat::RecruitmentChannel() {
    return ConfigHelper::GetString(ConfigTypes::Recruitment_chat_channel);
}

// ListenersOf takes the id back out of this name and MayHear compares it whole, so the format
// can't change here alone.
std::string Chat::TeamChannel(std::int64_t team) {
    return "team_" + std::to_string(team);
}

// Doesn't check whether the manager may write to the channel or whether the text is allowed;
// SendPublic does both before it calls this.
void Chat::Post(Transaction& tx, std::int64_t manager, const std::string& channel, std::string text, std::string args,
                std::int32_t when) {
    const Message& said = tx.Add(Message{.Channel = channel,
                                         .UserId = manager,
                                         .Created = when != 0 ? when : tx.Now(),
                                         .Text = std::move(text),
                                         .Args = std::move(args)});
    for (const std::int64_t listener : ListenersOf(tx, channel))
        tx.Push(listener, CustomEventCode::ChatMessage, *Show(tx, said, listener));
    // OFFSET skips the newest messages that are kept, and the row after them is the newest to go.
    // With ids 1 to 5 and a limit of 3, it skips 5, 4 and 3, finds 2 and deletes 1 and 2. If there
    // are no more than 3, the inner query gives NULL and nothing is deleted. Age goes by Id, so a
    // message with an earlier `when` still counts as new.
    tx.GetDatabase().Run("DELETE FROM messages WHERE Channel = ?1 AND Id <="
                         " (SELECT Id FROM messages WHERE Channel = ?1 ORDER BY Id DESC LIMIT 1 OFFSET ?2)",
                         channel, PublicHistory());
}

// The first message that reaches the recipient opens a private chat.
void Chat::Write(Transaction& tx, std::int64_t from, std::int64_t to, std::string text, std::string args) {
    const bool isHeard = !Relations::Ignores(tx, to, from);
    // Has to be asked before the message is added, or Talk would find the new row. It looks from
    // the recipient's side, so earlier messages that they didn't hear don't count as an open talk.
    const bool isFirst = isHeard && Talk(tx, to, from, 1).empty();
    const Message& written = tx.Add(Message{.Channel = UserHelper::GenerateUserChannelId(from, to),
                                            .UserId = from,
                                            .OtherId = to,
                                            .Created = tx.Now(),
                                            .IsUnheard = !isHeard,
                                            .Text = std::move(text),
                                            .Args = std::move(args)});
    const auto shown = Show(tx, written, to);
    // The sender gets the message back even when it is unheard, so an ignored sender sees no
    // difference.
    tx.Push(from, CustomEventCode::ChatMessage, *shown);
    // The new channel already carries the message as its history, so no separate ChatMessage
    // follows. The sender's manager row must exist here.
    if (isFirst) {
        RecordList<ChatMessageDTO> history;
        history.Emplace().push_back(shown);
        tx.Push(to, CustomEventCode::NewPrivateChannel, *ShowTalk(tx, to, *tx.Read<Manager>(from), std::move(history)));
    } else if (isHeard)
        tx.Push(to, CustomEventCode::ChatMessage, *shown);
}

std::vector<std::string> Chat::ChannelsInUse(Transaction& tx) {
    const Connections& online = tx.Server().Online();
    std::vector<std::string> used;
    // Rooms keep players who have left, so a channel counts only if at least one of its listeners
    // is online now.
    for (const auto& [channel, listeners] : Process::Get<Rooms>().listeners)
        if (std::ranges::any_of(listeners, [&](std::int64_t listener) { return online.Has(listener); }))
            used.push_back(channel);
    return used;
}

static const Adds<AccountEnd> chatPart([](Player& player, AccountEnd&) {
    // Covers both directions: the player's public and private messages, and what others wrote to
    // them.
    player.Tx.GetDatabase().Run("DELETE FROM messages WHERE UserId = ?1 OR OtherId = ?1", player.Id());
    player.Tx.GetDatabase().Run("DELETE FROM ignored WHERE UserId = ?1 OR OtherId = ?1", player.Id());
});

// The times of the last messages from others: the client knows which of them the player has read.
static const Adds<RedDotNotificationsDataDTO> newMessages([](Player& player, RedDotNotificationsDataDTO& data) {
    Transaction& tx = player.Tx;
    const std::int64_t team = tx.Read<Manager>(player.Id())->TeamId;
    if (team != 0) {
        auto row = tx.GetDatabase().Query("SELECT MAX(Created) FROM messages WHERE Channel = ?1 AND UserId <> ?2"
                                          " AND UserId NOT IN (SELECT OtherId FROM ignored WHERE UserId = ?2)",
                                          Chat::TeamChannel(team), player.Id());
        // MAX without matching rows still returns one row, but with NULL in it. The value stored
        // here is a time, unlike the private dot below, which is a count.
        if (row.Next() && !row.IsNull(0))
            data.RedDotNotifications[RedDotType::TeamsChannels] = static_cast<std::int32_t>(row.Number(0));
    }
    data.RecentAllPrivateMessagesDates.Emplace();
    data.RecentSentFromOtherPrivateMessagesDates.Emplace();
    for (const std::int64_t other : PartnersOf(tx, player.Id())) {
        if (Relations::Ignores(tx, player.Id(), other)) continue;
        const std::string channel = UserHelper::GenerateUserChannelId(player.Id(), other);
        // The CASE has no ELSE, so the player's own messages give NULL, which MAX passes over. If
        // the player wrote at 100 and the other at 90, the two results are 100 and 90; if the
        // other has written nothing that was heard, the second is NULL.
        for (auto row = tx.GetDatabase().Query("SELECT MAX(Created), MAX(CASE WHEN UserId = ?2 THEN Created END)"
                                               " FROM messages WHERE Channel = ?1 AND (UserId <> ?2 OR NOT IsUnheard)",
                                               channel, other);
             row.Next();) {
            data.RecentAllPrivateMessagesDates[channel] = static_cast<std::int32_t>(row.Number(0));
            if (row.IsNull(1)) continue;
            data.RecentSentFromOtherPrivateMessagesDates[channel] = static_cast<std::int32_t>(row.Number(1));
            // Counts the talks in which the other has written, read or not; the dates let the
            // client sort that out.
            ++data.RedDotNotifications[RedDotType::PrivateChannels];
        }
    }
});

static const Handles sendPublic(Operations::PublicChatSendOp, SendPublic);
static const Handles sendPrivate(Operations::SendPrivateChatOp, SendPrivate);
static const Handles join(Operations::JoinChatChannelOp, Join);
static const Handles listPrivate(Operations::GetPrivateChannelsRequestOp, ListPrivate);
static const Handles getTalk(Operations::GetPrivateChannelFullChatOp, GetTalk);
static const Handles ignore(Operations::ChatIgnoreOp, Ignore);
static const Handles listIgnored(Operations::ChatIgnoreListOp, ListIgnored);
static const Handles countUnread(Operations::GetUnreadMessageCountsOp, CountUnread);

}
