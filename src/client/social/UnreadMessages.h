#pragma once

#include "base/core/Event.h"

#include <cstdint>
#include <set>
#include <string>

namespace tolvex {

struct GetUnreadMessageCountsResponse;

// How much waits for the player among people: talks that have gone on without him, however much was said there, letters and
// requests. The server is asked about the talks every ten seconds at most.
class UnreadMessages : public Trackable {
public:
    static UnreadMessages& Instance();
    UnreadMessages();

    std::int32_t Total() const;
    bool IsUnread(const std::string& channel) const { return unreadChannels.contains(channel); }
    void MarkRead(const std::string& channel);
    // An answer counts for a minute.
    void Check();
    Event<> OnChanged;

private:
    void HandleNews();
    void Count();
    void Ask();
    void HandleCounts(const GetUnreadMessageCountsResponse& response);

    std::set<std::string> unreadChannels;
    std::set<std::string> readMeanwhile; // while the server counts
    // In seconds of the device's clock: when the server was asked, and when it last answered.
    double asked;
    double answered;
    bool isPlanned = false;
};

}
