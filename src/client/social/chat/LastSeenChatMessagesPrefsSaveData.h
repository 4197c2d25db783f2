#pragma once

#include "base/core/DateTime.h"
#include "base/core/OrderedMap.h"

#include <optional>
#include <string>

namespace tolvex {

class IChatChannel;

// When the player last looked into each channel, on the server's clock. It is kept for him on this device.
class LastSeenChatMessagesPrefsSaveData {
public:
    static LastSeenChatMessagesPrefsSaveData Load();

    // Each of these writes all of it.
    void AddNewEntry(const std::string& channelID, DateTime lastMessageDate);
    void MarkSeen(const std::string& channelID); // now
    void UpdateTeamChannelID(const std::string& channelID);

    std::optional<DateTime> GetLastMessageDate(const std::string& channelID) const;
    // One's own newest message makes no channel new.
    bool HaveUnseenMessage(const IChatChannel& channel) const;
    // Of others, by channel, as the server tells them.
    bool HaveUnseenMessage(const OrderedMap<std::string, std::int32_t>& newestMessages) const;
    // Nothing was written as long as the date is the server's first.
    bool HaveUnseenTeamsMessage(DateTime lastMessageDateOnServer) const;

    DESCRIBED(LastSeenChatMessagesPrefsSaveData)

private:
    void Save() const;

    OrderedMap<std::string, DateTime> channelsLastMessagesDate;
    std::string teamChannelID;
};

}
