/*
 * Copies a chat record from the server into a message with its author, and prepares the filtered
 * text when it is first asked for.
 */
#include "client/social/ChatMessage.h"

#include "base/core/StringExtensions.h"
#include "client/foundation/ProfanityFilter.h"

namespace tolvex {

ChatMessage::ChatMessage(const ChatMessageDTO& record)
    : Author{.UserId = record.UserId,
             .Name = record.ManagerName,
             .GymName = record.GymName,
             .AuthorizationLevel = record.AuthorizationLevel,
             .NameColor = record.NameColor,
             .SelectedAvatarId = record.AvatarId,
             .TeamID = record.TeamId,
             .TeamTag = record.TeamTag},
      Message(record.MessageBytes.begin(), record.MessageBytes.end()),
      MessageTime(record.Created),
      VipBadgeID(record.VipBadgeId),
      Badges(record.BadgeIds),
      MessageArgs(record.MessageArgs) {}

// Filters once and keeps the result, so a later change of Message isn't seen here. The reference
// points into this message and mustn't outlive it.
const std::string& ChatMessage::FilteredMessage() const {
    if (!filteredMessageCache)
        filteredMessageCache = StringExtension::RemoveEmptyLines(ProfanityFilter::FilterBadWords(Message));
    return *filteredMessageCache;
}

}
