/*
 * Carries friend operations to the server and tells the rest of the client when relations change.
 * Two paths alter the local data: GetFriends brings the full list, and FriendRequest events add or
 * clear single relations. Both write to UserSocials first and then call Changed, so listeners and
 * the red dot read the new state. The calls that request, accept, decline or remove report only
 * success or failure and leave the local data alone.
 */
#include "client/social/friends/FriendsController.h"

#include "base/core/CallAll.h"
#include "base/core/Process.h"
#include "client/link/Ask.h"
#include "client/link/CustomNetwork.h"
#include "client/link/EventsConnected.h"
#include "client/link/ReadFirst.h"
#include "client/player/UserController.h"
#include "client/player/UserSocials.h"
#include "client/screens/NotificationManager.h"
#include "shared/messages/Operations.h"
#include "shared/protocol/ServerOperationMapper.h"

#include <algorithm>

namespace tolvex {

static const RedDotRule friendRequests(NotificationTypes::Friends,
                                       [] { return FriendsController::Instance().HasPendingFriendRequests(); });

FILL_HOOK(LoadFriends, [](const Completion<>& onComplete) {
    // The hook carries no result, so it completes after a failure as well.
    const auto done = [onComplete](bool) { onComplete(); };
    FriendsController::Instance().GetFriends({{&FriendsController::Instance(), done}, false});
});

FriendsController& FriendsController::Instance() {
    return Session::Get<FriendsController>();
}

FriendsController::FriendsController() {
    CustomNetwork::SubscribeEvent(CustomEventCode::FriendRequest, {this, &FriendsController::FriendRequestReceived});
    const auto catchUp = [this] {
        // Events may have been missed while disconnected. Before the first load there is no list
        // to bring up to date.
        if (UserController::HasUserData() && UserController::UserSocials().IsFriendsRelationsLoaded()) GetFriends();
    };
    OnEventsConnected() += {this, catchUp};
}

void FriendsController::GetFriends(const Completion<bool>& onComplete) {
    waiting.push_back(onComplete);
    // Only the first caller sends: with three calls before the answer, the sizes are 1, 2 and 3.
    // Even an empty completion takes a place, because the size marks the running request.
    if (waiting.size() > 1) return;
    // The list is emptied before the calls, so a callback that asks again starts a new request
    // instead of waiting for one that is over.
    const auto tell = [this](bool succeeded) { CallAll(std::exchange(waiting, {}), succeeded); };
    Ask(Operations::FriendsOp, {.UserId = UserController::CurrentOrLastUserID()},
        ReadFirst<FriendsResponse>({this, &FriendsController::HandleFriends}, {this, tell}));
}

void FriendsController::HandleFriends(const FriendsResponse& response) {
    UserController::UserSocials().RefreshFriendRelations(response.List);
    Changed();
}

void FriendsController::Changed() {
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::Friends);
    OnFriendsChanged();
}

namespace {

template<class Request, class Response>
void Change(const Operation<Request, Response>& operation, std::int64_t user, const Completion<bool>& onComplete,
            Failure failure = Failure::IsTold) {
    // The two handlers share one completion, which must outlive this call because the answer comes
    // later.
    const auto kept = std::make_shared<Completion<bool>>(onComplete);
    Ask(operation, {.UserId = user},
        {.answered = {kept, [kept](const Response&) { (*kept)(true); }},
         .failed = {kept, [kept](std::int16_t) { (*kept)(false); }},
         .failure = failure});
}

}

void FriendsController::RequestFriend(std::int64_t userID, const Completion<bool>& onComplete) {
    Change(Operations::FriendsRequestOp, userID, onComplete);
}
void FriendsController::RemoveFriend(std::int64_t userID, const Completion<bool>& onComplete) {
    Change(Operations::FriendsRemoveOp, userID, onComplete, Failure::IsSilent);
}
void FriendsController::AcceptFriendRequest(std::int64_t userID, const Completion<bool>& onComplete) {
    Change(Operations::FriendsAcceptOp, userID, onComplete);
}
void FriendsController::DeclineFriendRequest(std::int64_t userID, const Completion<bool>& onComplete) {
    Change(Operations::FriendsDeclineOp, userID, onComplete);
}

std::int32_t FriendsController::GetPendingFriendRequestCount() const {
    if (!UserController::HasUserData()) return 0;
    UserSocials& socials = UserController::UserSocials();
    // Until the list arrives, two counters are added: 2 unseen events and 1 new request give 3.
    if (!socials.IsFriendsRelationsLoaded())
        return newRequests + NotificationManager::GetNumberOfUnseenEvents(RedDotType::FriendRequests);
    return static_cast<std::int32_t>(std::ranges::count_if(socials.FriendsRelations(), [](const auto& relation) {
        return relation->Info && relation->Status == FriendStatusType::RequestTo;
    }));
}

void FriendsController::FriendRequestReceived(const ParameterDictionary& parameters) {
    const auto relation =
        std::make_shared<FriendRelationDTO>(ServerOperationMapper::Get<FriendRelationDTO>(parameters));
    UserSocials& socials = UserController::UserSocials();
    // Counted only until the list is loaded, since from then on the relations themselves are
    // counted.
    if (relation->Status == FriendStatusType::RequestTo && !socials.IsFriendsRelationsLoaded()) ++newRequests;
    if (relation->Status == FriendStatusType::Declined)
        socials.ClearFriendRequest(*relation);
    else
        socials.AddNewFriendRequest(relation);
    Changed();
}

}
