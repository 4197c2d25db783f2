#pragma once

#include "base/core/DateTime.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/InboxMessageType.h"
#include "shared/messages/Inbox.h"

#include <string>

namespace tolvex {

ENUMERATION(InboxMessageStatusType, std::int32_t, UNREAD = 0, READ = 1, UNCOLLECTED = 2, COLLECTED = 3);

// A letter to the player as he reads it. One that brings something is new until he has taken it, others until he has read
// them.
class InboxMessageWrapper {
public:
    explicit InboxMessageWrapper(const InboxMessageDTO& record);

    std::int64_t Id;
    DateTime Sent;
    DateTime Expires;
    ItemIdCounts Rewards;
    InboxMessageType MessageTypeId;
    std::int64_t AssociatedId; // of what it is about: a team, a tournament
    bool Read;
    bool Collected;

    InboxMessageStatusType Status() const;
    bool IsNew() const;
    // One that says and brings nothing is not shown.
    bool IsValidMessage() const;

    // Ready for a label, whatever names stand in them; empty when there is no such text.
    std::string LocalizedTitle() const;
    std::string LocalizedContent() const;

private:
    struct Words {
        std::string key;
        std::string plain; // without a key
        std::vector<std::string> arguments;
    };
    static std::string Fill(const std::string& group, const Words& words);
    bool HasRewards() const;

    Words title;
    Words content;
};

}
