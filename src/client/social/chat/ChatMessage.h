#pragma once

#include "base/core/ServerDateTime.h"
#include "client/social/DefaultNameColors.h"
#include "shared/enums/Badges.h"
#include "shared/enums/UserAuthorizationLevel.h"
#include "shared/messages/Chat.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// The author of messages. All their messages share this object, so a new name appears in all of them.
struct ChatUser {
    std::int64_t UserId = 0;
    std::string Name;
    std::string GymName;
    Color NameColor = DefaultNameColors::GetAuthorizationLevelColor({});
    tolvex::UserAuthorizationLevel UserAuthorizationLevel{};
    std::optional<std::int32_t> SelectedAvatarId;
};

// A message in a channel.
class ChatMessage {
public:
    ChatMessage(const ChatMessageDTO& record, std::shared_ptr<const ChatUser> author);

    std::int64_t Id = 0; // increases with each message; 0 from a server that doesn't number them
    std::string Channel;
    std::shared_ptr<const ChatUser> Author;
    std::string Message;
    ServerDateTime MessageTime;
    std::optional<std::int32_t> AvatarID;
    std::int32_t VipBadgeID = 0;
    std::vector<tolvex::Badges> Badges;
    std::int64_t TeamID = 0;
    std::string TeamTag;
    std::string MessageArgs; // set for a team's recruitment message

    bool IsStandardMsg() const { return MessageArgs.empty(); }
    // Without swear words and empty lines.
    const std::string& FilteredMessage() const;

    // Detects a message that was received twice.
    friend bool operator==(const ChatMessage& a, const ChatMessage& b) {
        return a.Id == b.Id && (a.Id != 0 || (a.MessageTime == b.MessageTime && a.Message == b.Message &&
                                              a.Author->UserId == b.Author->UserId));
    }

private:
    mutable std::optional<std::string> filteredMessageCache;
};

using ChatMessagePointer = std::shared_ptr<const ChatMessage>;

}
