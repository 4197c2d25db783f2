/*
 * Keeps the recent messages of one chat channel and sends the player's own lines to it. Outgoing
 * lines wait in unsent, and the answer to one starts the next. Incoming records pass through
 * AddChatMessage, which drops duplicates and limits the history.
 */
#include "client/social/chat/ChatChannel.h"

#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/social/chat/ChatUserHandler.h"
#include "shared/messages/Operations.h"

#include <algorithm>

namespace tolvex {

bool ChatChannel::IsTeamChannel() const {
    if (!UserController::HasUserData()) return false;
    const UserTeam& team = UserController::UserTeam();
    return team.IsOnTeam() && id == team.ChatChannelID();
}

void ChatChannel::SendMessage(const std::string& text, const Delegate<>& sent, const Delegate<>& failed) {
    unsent.push_back({text, sent, failed});
    // Starts sending only when the queue was empty; otherwise the line under way starts the next
    // one when it ends.
    if (unsent.size() == 1) SendNext();
}

void ChatChannel::SendNext() {
    // Builds the handler for success or failure, so a failed line doesn't block those behind it.
    // The callback comes last: if it ran on an empty queue before the check, a SendMessage from it
    // would start SendNext, and the check would then send the same line again.
    const auto end = [this](Delegate<> Waiting::* told) {
        return [this, told](const auto&) {
            const Waiting line = std::move(unsent.front());
            unsent.pop_front();
            if (!unsent.empty()) SendNext();
            (line.*told)();
        };
    };
    const std::string& text = unsent.front().text;
    if (IsPrivateChatChannel())
        Ask(Operations::SendPrivateChatOp, {.Message = text, .ToUserId = receiverUserId},
            {.answered = {this, end(&Waiting::sent)}, .failed = {this, end(&Waiting::failed)}, .during = InBackground});
    else
        Ask(Operations::PublicChatSendOp, {.Message = text, .Channel = id},
            {.answered = {this, end(&Waiting::sent)}, .failed = {this, end(&Waiting::failed)}, .during = InBackground});
}

void ChatChannel::Update(const ChatChannelDataDTO& record, bool isPrivate, ChatUserHandler& users) {
    kind = isPrivate ? Kind::Private : Kind::Public;
    if (record.FriendDto) {
        receiverData = record.FriendDto;
        // A record without an id leaves the known receiver in place.
        receiverUserId = receiverData->Id.value_or(receiverUserId);
    }
    ReplaceChatMessages(record.History, users);
}

void ChatChannel::ReplaceChatMessages(const RecordList<ChatMessageDTO>& records, ChatUserHandler& users) {
    if (records.empty()) return;
    // A message from the server proves that the channel exists, so it stops being a dummy.
    if (kind == Kind::Dummy) kind = Kind::Private;
    if (records.size() > 1) messages.clear();
    for (const auto& record : records)
        AddChatMessage(*record, users);
    HistoryChanged();
}

void ChatChannel::RecieveMessage(const ChatMessageDTO& record, ChatUserHandler& users) {
    if (kind == Kind::Dummy) kind = Kind::Private;
    if (receiverData && record.UserId == receiverUserId)
        receiverData->LastSeen = std::max(receiverData->LastSeen, record.Created);
    // Listeners aren't told about a message that was already held.
    if (AddChatMessage(record, users)) MessageReceived(*messages.back());
}

bool ChatChannel::AddChatMessage(const ChatMessageDTO& record, ChatUserHandler& users) {
    constexpr std::size_t most = 50;
    const auto message = std::make_shared<const ChatMessage>(record, users.AuthorOf(record));
    if (std::ranges::any_of(messages, [&](const auto& held) { return *held == *message; })) return false;
    // Drops the oldest: a history of 60 different messages ends with the last 50.
    if (messages.size() == most) messages.erase(messages.begin());
    messages.push_back(message);
    return true;
}

}
