#pragma once

#include "base/core/DateTime.h"
#include "base/core/OrderedMap.h"

#include <optional>
#include <string>

namespace tolvex {

class IChatChannel;

// When the player last opened each channel, in server time. It is saved on this device for each player.
class LastSeenChatMessagesPrefsSaveData {
public:
    static LastSeenChatMessagesPrefsSaveData Load();

    // Each of these saves all entries.
    void AddNewEntry(const std::string& channelID, DateTime lastMessageDate);
    void MarkSeen(const std::string& channelID); // at the current time
    void UpdateTeamChannelID(const std::string& channelID);

    std::optional<DateTime> GetLastMessageDate(const std::string& channelID) const;
    // The player's own newest message doesn't count as unseen.
    bool HaveUnseenMessage(const IChatChannel& channel) const;
    // Newest messages by other users, by channel, as sent by the server.
    bool HaveUnseenMessage(const OrderedMap<std::string, std::int32_t>& newestMessages) const;
    // The server's minimum date means that there are no messages.
    bool HaveUnseenTeamsMessage(DateTime lastMessageDateOnServer) const;

    DESCRIBED(LastSeenChatMessagesPrefsSaveData)

private:
    void Save() const;

    OrderedMap<std::string, DateTime> channelsLastMessagesDate;
    std::string teamChannelID;
};

}
