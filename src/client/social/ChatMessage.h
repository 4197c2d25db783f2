#pragma once

#include "base/core/ServerDateTime.h"
#include "shared/enums/Badges.h"
#include "shared/enums/UserAuthorizationLevel.h"
#include "shared/messages/Chat.h"

#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// Who writes, as his messages show him.
struct ChatUser {
    std::int64_t UserId = 0;
    std::string Name;
    std::string GymName;
    UserAuthorizationLevel AuthorizationLevel{};
    std::optional<std::int32_t> NameColor; // without it, that of the authorization level
    std::optional<std::int32_t> SelectedAvatarId;
    std::int64_t TeamID = 0;
    std::string TeamTag;
};

// What somebody wrote in a channel.
class ChatMessage {
public:
    explicit ChatMessage(const ChatMessageDTO& record);

    ChatUser Author;
    std::string Message;
    ServerDateTime MessageTime;
    std::int32_t VipBadgeID = 0;
    std::vector<tolvex::Badges> Badges;
    std::string MessageArgs; // of a team that looks for members

    bool IsStandardMsg() const { return MessageArgs.empty(); }
    // Without bad words and empty lines.
    const std::string& FilteredMessage() const;

    friend bool operator==(const ChatMessage& a, const ChatMessage& b) {
        return a.MessageTime.DateTime == b.MessageTime.DateTime && a.Message == b.Message;
    }

private:
    mutable std::optional<std::string> filteredMessageCache;
};

}
