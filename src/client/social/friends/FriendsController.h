#pragma once

#include "base/core/Completion.h"
#include "client/link/INetworkService.h"
#include "shared/messages/Friends.h"
#include "shared/protocol/WireValue.h"

namespace tolvex {

// Loads and changes the player's friends and friend requests. UserSocials holds them.
class FriendsController : public Trackable {
public:
    static FriendsController& Instance();
    FriendsController();

    // On failure the known friends stay. Only one request runs at a time; callers that come meanwhile get its result.
    void GetFriends(const Completion<bool>& onComplete = {});

    // The local data changes only after the server has agreed.
    void RequestFriend(std::int64_t userID, const Completion<bool>& onComplete);
    void RemoveFriend(std::int64_t userID, const Completion<bool>& onComplete); // the caller shows the result
    void AcceptFriendRequest(std::int64_t userID, const Completion<bool>& onComplete);
    void DeclineFriendRequest(std::int64_t userID, const Completion<bool>& onComplete);

    bool HasPendingFriendRequests() const { return GetPendingFriendRequestCount() > 0; }
    // Requests that wait for the player's answer.
    std::int32_t GetPendingFriendRequestCount() const;

    // A relation to another user has changed, or the friends were loaded.
    Event<> OnFriendsChanged;

private:
    void HandleFriends(const FriendsResponse& response);
    void FriendRequestReceived(const ParameterDictionary& parameters);
    void Changed();

    std::vector<Completion<bool>> waiting;
    std::int32_t newRequests = 0; // received before the list of friends
};

}
