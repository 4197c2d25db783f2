#pragma once

#include "base/core/DateTime.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/InboxMessageType.h"
#include "shared/messages/Inbox.h"

#include <string>

namespace tolvex {

ENUMERATION(InboxMessageStatusType, std::int32_t, UNREAD = 0, READ = 1, UNCOLLECTED = 2, COLLECTED = 3);

// A letter as the player sees it. A letter with a reward is new until the reward is claimed, any other until it is
// read.
class InboxMessageWrapper {
public:
    explicit InboxMessageWrapper(const InboxMessageDTO& record);

    std::int64_t Id;
    DateTime Sent;
    DateTime Expires;
    ItemIdCounts Rewards;
    InboxMessageType MessageTypeId;
    std::int64_t AssociatedId; // ID of the letter's subject: a team or a tournament
    bool Read;
    bool Collected;

    InboxMessageStatusType Status() const;
    bool IsNew() const;
    // A letter without text and reward isn't shown.
    bool IsValidMessage() const;

    // Ready for a label, with all names escaped; empty when there is no text.
    std::string LocalizedTitle() const;
    std::string LocalizedContent() const;

private:
    struct Words {
        std::string key;
        std::string plain; // text without a localisation key
        std::vector<std::string> arguments;
    };
    static std::string Fill(const std::string& group, const Words& words);
    bool HasRewards() const;

    Words title;
    Words content;
};

}
