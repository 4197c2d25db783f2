/*
 * Turns a chat record from the server into a message and prepares its text for display on demand.
 */
#include "client/social/chat/ChatMessage.h"

#include "base/core/StringExtensions.h"
#include "client/foundation/ProfanityFilter.h"

#include <charconv>

namespace tolvex {

ChatMessage::ChatMessage(const ChatMessageDTO& record, std::shared_ptr<const ChatUser> author)
    : Channel(record.ChannelKey),
      Author(std::move(author)),
      Message(record.MessageBytes.begin(), record.MessageBytes.end()),
      MessageTime(record.Created),
      AvatarID(record.AvatarId),
      VipBadgeID(record.VipBadgeId),
      Badges(record.BadgeIds),
      TeamID(record.TeamId),
      TeamTag(record.TeamTag),
      MessageArgs(record.MessageArgs) {
    const std::string& number = record.MessageId;
    // Text that doesn't start with a number leaves Id at 0, and messages are then compared by
    // time, text and author.
    std::from_chars(number.data(), number.data() + number.size(), Id);
}

const std::string& ChatMessage::FilteredMessage() const {
    // Filtered on first use and then kept, so later changes to Message wouldn't show.
    if (!filteredMessageCache)
        filteredMessageCache = StringExtension::RemoveEmptyLines(ProfanityFilter::FilterBadWords(Message));
    return *filteredMessageCache;
}

}
