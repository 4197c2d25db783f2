#pragma once

#include "base/core/ServerDateTime.h"
#include "base/engine/Math.h"
#include "shared/enums/Badges.h"
#include "shared/enums/UserAuthorizationLevel.h"
#include "shared/messages/Chat.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// Who writes. All of his messages share him, and follow when he takes another name.
struct ChatUser {
    std::int64_t UserId = 0;
    std::string Name;
    std::string GymName;
    std::optional<Color> NameColor; // of those who look after the game, and whom the server gave one
    tolvex::UserAuthorizationLevel UserAuthorizationLevel{};
    std::optional<std::int32_t> SelectedAvatarId;
};

// What somebody wrote in a channel.
class ChatMessage {
public:
    ChatMessage(const ChatMessageDTO& record, std::shared_ptr<const ChatUser> author);

    std::int64_t Id = 0; // rises from message to message; 0 from a server that does not number them
    std::string Channel;
    std::shared_ptr<const ChatUser> Author;
    std::string Message;
    ServerDateTime MessageTime;
    std::optional<std::int32_t> AvatarID;
    std::int32_t VipBadgeID = 0;
    std::vector<tolvex::Badges> Badges;
    std::int64_t TeamID = 0;
    std::string TeamTag;
    std::string MessageArgs; // of a team that looks for members

    bool IsStandardMsg() const { return MessageArgs.empty(); }
    // Without bad words and empty lines.
    const std::string& FilteredMessage() const;

    // One message that came twice.
    friend bool operator==(const ChatMessage& a, const ChatMessage& b) {
        return a.Id == b.Id && a.MessageTime == b.MessageTime && a.Message == b.Message &&
               a.Author->UserId == b.Author->UserId;
    }

private:
    mutable std::optional<std::string> filteredMessageCache;
};

using ChatMessagePointer = std::shared_ptr<const ChatMessage>;

}
