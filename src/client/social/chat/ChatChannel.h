#pragma once

#include "client/social/chat/IChatService.h"

#include <deque>

namespace tolvex {

class ChatUserHandler;

class ChatChannel : public IChatChannel, public Trackable {
public:
    enum class Kind : std::uint8_t { Public, Private, Dummy };

    ChatChannel(std::string id, Kind kind, std::int64_t receiver = 0)
        : id(std::move(id)), kind(kind), receiverUserId(receiver) {}

    const std::string& Id() const override { return id; }
    bool IsPrivateChatChannel() const override { return kind != Kind::Public; }
    bool IsTeamChannel() const override;
    bool IsDummyChannel() const override { return kind == Kind::Dummy; }
    std::int64_t ReceiverUserId() const override { return receiverUserId; }
    Record<FriendDTO> ReceiverData() const override { return receiverData; }
    const std::vector<ChatMessagePointer>& Messages() const override { return messages; }
    void SendMessage(const std::string& text, const Delegate<>& sent, const Delegate<>& failed) override;

    // Applies the server's data.
    void Update(const ChatChannelDataDTO& record, bool isPrivate, ChatUserHandler& users);
    // A single message is added, unless it is known; several replace the history.
    void ReplaceChatMessages(const RecordList<ChatMessageDTO>& records, ChatUserHandler& users);
    void RecieveMessage(const ChatMessageDTO& record, ChatUserHandler& users);

private:
    struct Waiting {
        std::string text;
        Delegate<> sent;
        Delegate<> failed;
    };

    void SendNext();
    bool AddChatMessage(const ChatMessageDTO& record, ChatUserHandler& users);

    std::string id;
    Kind kind;
    std::int64_t receiverUserId;
    Record<FriendDTO> receiverData;
    std::vector<ChatMessagePointer> messages;
    // Sent one after another, so that they arrive in order. While a line is under way, the same text would also count as
    // a repetition of it (LostActions).
    std::deque<Waiting> unsent;
};

}
