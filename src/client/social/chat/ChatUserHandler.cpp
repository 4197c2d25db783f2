/*
 * Keeps one shared object for each message author, found by user id. AuthorOf builds the author
 * from a message and hands it to AddOrUpdateUser. This overwrites the contents of the held object
 * and keeps its address, so earlier holders of the pointer see the new name and colour too.
 */
#include "client/social/chat/ChatUserHandler.h"

namespace tolvex {

std::shared_ptr<const ChatUser> ChatUserHandler::AddOrUpdateUser(ChatUser user) {
    auto& held = users[user.UserId];
    if (!held) held = std::make_shared<ChatUser>();
    *held = std::move(user);
    return held;
}

std::shared_ptr<const ChatUser> ChatUserHandler::AuthorOf(const ChatMessageDTO& message) {
    const UserAuthorizationLevel level = message.AuthorizationLevel;
    Color color = DefaultNameColors::GetAuthorizationLevelColor(level);
    if (message.NameColor) {
        // Each component takes eight bits, the highest first: 0xFF8000 gives 1, about 0.5 and 0.
        const auto part = [&](int shift) { return static_cast<float>((*message.NameColor >> shift) & 255) / 255; };
        color = Color{part(16), part(8), part(0), 1};
    }
    return AddOrUpdateUser({.UserId = message.UserId,
                            .Name = message.ManagerName,
                            .GymName = message.GymName,
                            .NameColor = color,
                            .UserAuthorizationLevel = level,
                            .SelectedAvatarId = message.AvatarId});
}

std::shared_ptr<const ChatUser> ChatUserHandler::GetUser(std::int64_t userId) const {
    const auto found = users.find(userId);
    return found == users.end() ? nullptr : found->second;
}

}
