#pragma once

#include "client/social/chat/ChatMessage.h"

#include <unordered_map>

namespace tolvex {

// The authors of all received messages, one object for each.
class ChatUserHandler {
public:
    std::shared_ptr<const ChatUser> AddOrUpdateUser(ChatUser user);
    std::shared_ptr<const ChatUser> AuthorOf(const ChatMessageDTO& message);
    std::shared_ptr<const ChatUser> GetUser(std::int64_t userId) const;

private:
    std::unordered_map<std::int64_t, std::shared_ptr<ChatUser>> users;
};

}
