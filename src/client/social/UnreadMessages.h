#pragma once

#include "base/core/Event.h"

#include <cstdint>
#include <set>
#include <string>

namespace tolvex {

struct GetUnreadMessageCountsResponse;

// Counts what is unread: channels with new messages (each counts once), letters and friend requests. Asks the server
// about the channels at most every ten seconds.
class UnreadMessages : public Trackable {
public:
    static UnreadMessages& Instance();
    UnreadMessages();

    std::int32_t Total() const;
    bool IsUnread(const std::string& channel) const { return unreadChannels.contains(channel); }
    void MarkRead(const std::string& channel);
    // Asks the server again, unless its last response is less than a minute old. Raises OnChanged in both cases.
    void Check();
    Event<> OnChanged;

private:
    void HandleNews();
    void Count();
    void Ask();
    void HandleCounts(const GetUnreadMessageCountsResponse& response);

    std::set<std::string> unreadChannels;
    std::set<std::string> readMeanwhile; // channels read during the request
    // Device time in seconds: the last request and the last response.
    double asked;
    double answered;
    bool isPlanned = false;
};

}
