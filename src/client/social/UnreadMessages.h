#pragma once

#include "base/core/Event.h"

#include <cstdint>
#include <map>
#include <set>
#include <string>

namespace tolvex {

struct GetUnreadMessageCountsResponse;

// How much waits for the player among people: messages, letters, requests. The server counts the messages, at most every ten
// seconds however much is said.
class UnreadMessages : public Trackable {
public:
    static UnreadMessages& Instance();
    UnreadMessages();

    std::int32_t Total() const;
    std::int32_t CountOf(const std::string& channel) const;
    void MarkRead(const std::string& channel);
    // An answer counts for a minute.
    void Check();
    Event<> OnChanged;

private:
    void HandleNews();
    void Count();
    void Ask();
    void HandleCounts(const GetUnreadMessageCountsResponse& response);

    std::map<std::string, std::int32_t> messages; // of each channel
    std::set<std::string> readMeanwhile;          // while the server counts
    // In seconds of the device's clock: when the server was asked, and when it last answered.
    double asked;
    double answered;
    bool isPlanned = false;
};

}
