/*
 * Remembers when the player last read each channel and compares these times with the newest
 * messages. Load reads the whole object from the player's preferences, and each change writes it
 * back under the same key. The checks answer false without user data; otherwise a channel without
 * an entry counts as unseen as soon as it has a message.
 */
#include "client/social/chat/LastSeenChatMessagesPrefsSaveData.h"

#include "client/foundation/UserPlayerPrefs.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/social/chat/IChatService.h"

#include <algorithm>

namespace tolvex {

static constexpr const char* preference = "LastSeenChatMessagesDate";

DESCRIBE(LastSeenChatMessagesPrefsSaveData) {
    FIELDS(channelsLastMessagesDate, teamChannelID);
}

LastSeenChatMessagesPrefsSaveData LastSeenChatMessagesPrefsSaveData::Load() {
    return UserPlayerPrefs::GetObject<LastSeenChatMessagesPrefsSaveData>(preference);
}

void LastSeenChatMessagesPrefsSaveData::Save() const {
    UserPlayerPrefs::SetObject(preference, *this);
}

void LastSeenChatMessagesPrefsSaveData::AddNewEntry(const std::string& channelID, DateTime lastMessageDate) {
    // Overwrites without comparing, so this can also move a time back; MarkSeen compares first.
    channelsLastMessagesDate[channelID] = lastMessageDate;
    Save();
}

void LastSeenChatMessagesPrefsSaveData::MarkSeen(const std::string& channelID) {
    const DateTime now = CustomDate::ServerNow();
    // A missing entry counts as the default date, so the first visit is saved. An entry at or
    // after the current server time stays as it is.
    if (GetLastMessageDate(channelID).value_or(DateTime()) < now) AddNewEntry(channelID, now);
}

void LastSeenChatMessagesPrefsSaveData::UpdateTeamChannelID(const std::string& channelID) {
    if (teamChannelID == channelID) return;
    teamChannelID = channelID;
    Save();
}

std::optional<DateTime> LastSeenChatMessagesPrefsSaveData::GetLastMessageDate(const std::string& channelID) const {
    const DateTime* const date = channelsLastMessagesDate.Find(channelID);
    return date ? std::optional(*date) : std::nullopt;
}

bool LastSeenChatMessagesPrefsSaveData::HaveUnseenMessage(const IChatChannel& channel) const {
    const auto newest = channel.LastMessage();
    if (!newest || !UserController::HasUserData()) return false;
    const auto seen = GetLastMessageDate(channel.Id());
    // Only the newest message is tested, so the player's own reply also hides older unread ones. A
    // message at exactly the saved time counts as seen.
    return (!seen || newest->MessageTime.DateTime > *seen) &&
           newest->Author->UserId != UserController::CurrentOrLastUserID();
}

bool LastSeenChatMessagesPrefsSaveData::HaveUnseenMessage(
    const OrderedMap<std::string, std::int32_t>& newestMessages) const {
    return UserController::HasUserData() && std::ranges::any_of(newestMessages, [&](const auto& newest) {
               const auto seen = GetLastMessageDate(newest.first);
               return !seen || CustomDate::ToDateTime(newest.second) > *seen;
           });
}

bool LastSeenChatMessagesPrefsSaveData::HaveUnseenTeamsMessage(DateTime lastMessageDateOnServer) const {
    if (!UserController::HasUserData() || !UserController::UserTeam().IsOnTeam()) return false;
    // Uses the id last passed to UpdateTeamChannelID, so that must be up to date before this
    // check.
    const auto seen = GetLastMessageDate(teamChannelID);
    return lastMessageDateOnServer > CustomDate::StartDateTime && (!seen || lastMessageDateOnServer > *seen);
}

}
