/*
 * Keeps the set of unread channels and announces changes to the total. New chat messages lead
 * through HandleNews to Count, which loads the team if needed and lets Ask send the dates of the
 * last seen messages. HandleCounts then replaces the set with the server's answer. Letters and
 * friend requests are read from their controllers when Total is called, so their events are merely
 * passed on.
 */
#include "client/social/UnreadMessages.h"

#include "base/core/Process.h"
#include "base/engine/World.h"
#include "client/foundation/IFrameHookService.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/screens/NewestMessages.h"
#include "client/social/chat/IChatService.h"
#include "client/social/chat/LastSeenChatMessagesPrefsSaveData.h"
#include "client/social/friends/FriendsController.h"
#include "client/social/inbox/InboxController.h"
#include "client/social/teams/TeamsController.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"

#include <limits>

namespace tolvex {

namespace {

constexpr double shortestPause = 10;
constexpr double goodFor = 60;

double Now() {
    return World::Current().GetTime().RealNow();
}

}

UnreadMessages& UnreadMessages::Instance() {
    return Session::Get<UnreadMessages>();
}

// The start values let the first request go out at once: at time 0 the wait is -10 + 10 - 0 = 0,
// and the last answer counts as 60 seconds old.
UnreadMessages::UnreadMessages() : asked(-shortestPause), answered(-goodFor) {
    if (auto* const chat = Service::TryGet<IChatService>())
        chat->OnReceivePrivateOrTeamChatMessage += {this, &UnreadMessages::HandleNews};
    FriendsController::Instance().OnFriendsChanged += {this, [this] { OnChanged(); }};
    InboxController::Instance().OnChanged += {this, [this] { OnChanged(); }};
}

std::int32_t UnreadMessages::Total() const {
    return static_cast<std::int32_t>(unreadChannels.size()) + InboxController::Instance().GetNewInboxMessagesCount() +
           FriendsController::Instance().GetPendingFriendRequestCount();
}

void UnreadMessages::MarkRead(const std::string& channel) {
    // Remembered even if the channel isn't in the set, because an answer under way may still
    // report it as unread.
    readMeanwhile.insert(channel);
    if (unreadChannels.erase(channel) != 0) OnChanged();
}

void UnreadMessages::Check() {
    if (Now() - answered < goodFor)
        OnChanged();
    else
        Count();
}

void UnreadMessages::HandleNews() {
    // With a request at 100 and news at 104, the wait is 6 seconds. Further news during it is
    // covered by the planned call.
    const double wait = asked + shortestPause - Now();
    if (wait <= 0) return Count();
    if (std::exchange(isPlanned, true)) return;
    Service::Get<IFrameHookService>().DelayInvoke(static_cast<float>(wait), {this, &UnreadMessages::Count});
}

void UnreadMessages::Count() {
    isPlanned = false;
    asked = Now();
    if (!UserController::HasUserData()) return;
    const UserTeam& team = UserController::UserTeam();
    if (!team.IsOnTeam() || team.IsUserTeamDataLoaded()) return Ask();
    // Asks even if loading the team fails, so the other channels are still counted.
    TeamsController::Instance().LoadUserTeamData({this, [this](bool) { Ask(); }}); // the team has a channel too
}

void UnreadMessages::Ask() {
    auto* const chat = Service::TryGet<IChatService>();
    // Checked again because the team's data may arrive later, when the user's data could be gone.
    if (!chat || !UserController::HasUserData()) return;
    GetUnreadMessageCountsRequest request;
    auto& dates = request.ChannelReadDates.Emplace();
    const auto add = [&](const std::string& channel) {
        // A channel without a seen date sends the lowest possible number, which lies before any
        // real date.
        const auto seen = chat->LastSeenMessages().GetLastMessageDate(channel);
        dates[channel] = seen ? CustomDate::ToCustomDate(*seen) : std::numeric_limits<std::int32_t>::min();
    };
    for (const auto& channel : chat->GetChannelIdsToJoin())
        // This channel gets new team adverts all the time.
        if (channel.id != ConfigHelper::GetString(ConfigTypes::Recruitment_chat_channel)) add(channel.id);
    for (const auto& [channel, newest] : NewestPrivateMessages())
        add(channel);
    // A channel may be in several of these lists; its id is the key, so it is sent once.
    for (const auto& channel : chat->GetLoadedPrivateChannels())
        add(channel->Id());
    // Cleared right before sending, so that it holds just the channels read since this request.
    readMeanwhile.clear();
    tolvex::Ask(Operations::GetUnreadMessageCountsOp, request,
                {.answered = {this, &UnreadMessages::HandleCounts}, .failure = Failure::IsSilent});
}

void UnreadMessages::HandleCounts(const GetUnreadMessageCountsResponse& response) {
    // Set on an answer only. After a failure the old time stays, and Check doesn't take the
    // missing answer for a fresh one.
    answered = Now();
    unreadChannels.clear();
    for (const auto& [channel, count] : response.ChannelMessageCounts)
        if (count > 0 && !readMeanwhile.contains(channel)) unreadChannels.insert(channel);
    OnChanged();
}

}
